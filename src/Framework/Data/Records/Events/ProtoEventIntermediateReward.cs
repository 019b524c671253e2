namespace Shopvane;

/// <summary>A reward part-way through a phase.</summary>
public class ProtoEventIntermediateReward
{
    [ProtoMember(1)] public string? phaseName;

    /// <summary>Also identifies the reward within its phase in the saved game.</summary>
    [ProtoMember(2)] public int itemCountRequired;

    [ProtoMember(3)] public ProtoQuestReward? reward;

    public bool runtimeClaimed;
}
