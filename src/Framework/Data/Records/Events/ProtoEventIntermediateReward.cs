namespace Shopvane;

/// <summary>A reward part-way through a phase.</summary>
public class ProtoEventIntermediateReward
{
    [ProtoMember(1)] public string? phaseName;

    /// <summary>Also what tells the rewards of a phase apart in the save.</summary>
    [ProtoMember(2)] public int itemCountRequired;

    [ProtoMember(3)] public ProtoQuestReward? reward;

    public bool runtimeClaimed;
}
