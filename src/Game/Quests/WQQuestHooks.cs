namespace Shopvane;

/// <summary>Counts framework events for quests, which do not run yet.</summary>
public class WQQuestHooks : Component;
