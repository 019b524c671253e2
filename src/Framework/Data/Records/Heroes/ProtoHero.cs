namespace Shopvane;

/// <summary>A farm hand, pet, knight or other character.</summary>
[ProtoDerivedFromData(205)]
[InheritedMembers(
    "icon 2, prefab 3, marketIcon 4, purchaseCosts 5, levelUnlock 6, showInMarket 8, marketPriority 9, maxInstances 10, "
    + "visibleExpression 11, buyableExpression 12, groupName 13, groupLimit 14, buildItem 15, buildAmount 16, sellPrice 17, "
    + "suppressAvailabilityAlert 18, marketCategory 19, blobLoadLimit 20, limitedTimeExpression 21")]
public class ProtoHero : ProtoMarketItem, IProtoVisual
{
    [ProtoMember(22), RefersTo(typeof(ProtoInventoryItem))] public string[] specialItems { get; set; } = [];
    [ProtoMember(31)] public string? gender { get; set; }
    [ProtoMember(32)] public HeroType heroType { get; set; }
    [ProtoMember(33)] public int sortPriority { get; set; }
    [ProtoMember(34), RefersTo(typeof(ProtoRuin))] public string? unlockWithRuin { get; set; }
    [ProtoMember(35), RefersTo(typeof(ProtoHeroHouse))] public string? heroHouse { get; set; }

    /// <summary>The place that is kept for this hero in the house, from 1; 0 for none.</summary>
    [ProtoMember(36)] public int reservedHeroHousePosition { get; set; }

    [ProtoMember(37), RefersTo(typeof(SceneObject))] public string? visual { get; set; }
    [ProtoMember(38), RefersTo(typeof(SceneObject))] public string? visualUI { get; set; }

    /// <summary>Template of the look when speaking or giving quests; if empty, the look in other dialogs is used.</summary>
    [ProtoMember(39), RefersTo(typeof(SceneObject))] public string? speaker { get; set; }

    public bool IsPet => heroType is HeroType.Dog or HeroType.Cat;
}
