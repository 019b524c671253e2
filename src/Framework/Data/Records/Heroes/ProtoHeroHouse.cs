namespace Shopvane;

/// <summary>A home for heroes of one type.</summary>
[ProtoDerivedFromData(231)]
[InheritedMembers(
    "icon 2, prefab 3, marketIcon 4, purchaseCosts 5, levelUnlock 6, showInMarket 8, marketPriority 9, maxInstances 10, "
    + "visibleExpression 11, buyableExpression 12, groupName 13, groupLimit 14, buildItem 15, buildAmount 16, sellPrice 17, "
    + "suppressAvailabilityAlert 18, marketCategory 19, blobLoadLimit 20, constructionTimeSeconds 21, "
    + "constructionAccelerationCashCost 22, constructionSteps 23, constructionLoot 24, upgradeCosts 25, limitedTimeExpression 26")]
public class ProtoHeroHouse : ProtoMarketBuilding
{
    [ProtoMember(31)] public HeroType heroType { get; set; }

    public bool IsPetHouse => heroType is HeroType.Dog or HeroType.Cat;
}
