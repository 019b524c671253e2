namespace Shopvane;

/// <summary>Runs the scripted actions of quests, which do not run yet.</summary>
public class WQActionManager : Component;
