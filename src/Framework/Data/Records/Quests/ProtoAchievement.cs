namespace Shopvane;

[ProtoDerivedFromData(125)]
public class ProtoAchievement : ProtoData
{
    /// <summary>Progress in percent.</summary>
    [ProtoMember(2)] public ProtoExpression? progress { get; set; }

    [ProtoMember(3)] public string? gameCenterId;
    [ProtoMember(4)] public string? googlePlayId;
    [ProtoMember(5), RefersTo(typeof(ProtoLootTable))] public string? loot { get; set; }
    [ProtoMember(7)] public string? googlePlayIdProduction;
    [ProtoMember(8), RefersTo(typeof(AtlasSprite))] public string? icon;
    [ProtoMember(9), RefersTo(typeof(ProtoInventoryItem))] public string? rewardItem;

    /// <summary>The number of steps in its progress text.</summary>
    [ProtoMember(10)] public int steps;

    [ProtoMember(11), ProtoValidateNonNegativeInt32] public int levelUnlock;
    [ProtoMember(12)] public string? group;
    [ProtoMember(13)] public int sequence;

    /// <summary>Loot table for variant 3 of the achievements experiment.</summary>
    [ProtoMember(14), RefersTo(typeof(ProtoLootTable))] public string? altLoot { get; set; }

    [ProtoMember(15)] public ProtoExpression? active;
}
