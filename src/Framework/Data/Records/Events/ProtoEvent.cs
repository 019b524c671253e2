namespace Shopvane;

/// <summary>A timed event with phases, points and rewards.</summary>
[ProtoDerivedFromData(128)]
public class ProtoEvent : ProtoData
{
    [ProtoMember(2)] public ProtoPhase[]? phases;
    [ProtoMember(4), RefersTo(typeof(SceneObject))] public string? buildingPrefabName;
    [ProtoMember(5)] public ProtoExpression? startTime;
    [ProtoMember(6)] public ProtoExpression? endTime;
    [ProtoMember(7), RefersTo(typeof(WQDialog))] public string? managerDialogName;
    [ProtoMember(8), RefersTo(typeof(WQDialog))] public string? rewardDialogName;
    [ProtoMember(9), RefersTo(typeof(SceneObject))] public string? hudPrefab;
    [ProtoMember(13), ProtoValidateNonNegativeInt32] public int levelUnlock;

    /// <summary>Template names, separated by "," or ";".</summary>
    [ProtoMember(14)] public string? eventBuildingsPrefabNames;

    [ProtoMember(15)] public string? statsId;
    [ProtoMember(16), RefersTo(typeof(SceneObject))] public string? lockContentPrefab;
    [ProtoMember(18)] public ProtoEventGemTab[]? gemTabs;
    [ProtoMember(19)] public string? leaderboardKey;

    /// <summary>The class that runs the event; empty for the plain one.</summary>
    [ProtoMember(20)] public string? eventClassType;

    [ProtoMember(21)] public ProtoExpression? leaderboardTierSelector;
    [ProtoMember(22)] public ProtoExpression? collectRewardEndTime;
    [ProtoMember(23), RefersTo(typeof(ProtoQuest))] public string? bonusQuestID;
}
