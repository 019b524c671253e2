namespace Shopvane;

/// <summary>A phase of an event. What the player has to do in it is a quest.</summary>
public class ProtoPhase
{
    [ProtoMember(2)] public string? name;
    [ProtoMember(3)] public ProtoEventIntermediateReward[]? intermediateRewards;
    [ProtoMember(4), RefersTo(typeof(ProtoInventoryItem), typeof(ProtoDecoration))] public string? rewardId;
    [ProtoMember(5)] public int rewardAmount;
    [ProtoMember(6), RefersTo(typeof(ProtoQuest))] public string? questId;

    /// <summary>A second quest, which ends together with the phase.</summary>
    [ProtoMember(7), RefersTo(typeof(ProtoQuest))] public string? hudQuestId;

    /// <summary>The discount on buying the rest of the phase, from 0 to 1.</summary>
    [ProtoMember(8)] public float buyDiscount;

    private ProtoQuest? _quest;
    private ProtoQuest? _hudQuest;

    public ProtoQuest? quest => _quest ??= WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(questId);

    public ProtoQuest? hudQuest => _hudQuest ??= WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(hudQuestId);

    public KeyValuePair<string, int> reward => new(rewardId!, rewardAmount);
}
