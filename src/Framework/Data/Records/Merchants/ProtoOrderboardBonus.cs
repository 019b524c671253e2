namespace Shopvane;

/// <summary>A level of the order board's bonus bar.</summary>
[ProtoDerivedFromData(232)]
public class ProtoOrderboardBonus : ProtoData
{
    [ProtoMember(2)] public int totalXP;

    /// <summary>How often the bar has to be filled to reach the next level.</summary>
    [ProtoMember(3), SpreadsheetColumnName("numberOfFills")] public int numberofFills;

    /// <summary>Gems to fill the bar at once.</summary>
    [ProtoMember(4)] public int buythroughCost;

    [ProtoMember(5)] public ProtoOrderboardBonusReward[]? rewards;
    [ProtoMember(6)] public int level;

    public int runtimeProgress;
    public int runtimeNumberOfFills;
    public float runtimeTimeUntilExpiry;

    public bool IsFull => runtimeProgress >= totalXP;
}
