namespace Shopvane;

/// <summary>Scripted actions, run one after another. Quests have none until they run.</summary>
public class WQActionSequence;
