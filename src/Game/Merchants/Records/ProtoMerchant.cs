namespace Shopvane;

/// <summary>A merchant who visits the farm.</summary>
[ProtoDerivedFromData(206)]
[InheritedMembers(
    "marketIcon 5, purchaseCosts 6, levelUnlock 12, showInMarket 14, marketPriority 15, maxInstances 16, prefab 17, icon 19, "
    + "constructionTimeSeconds 21, constructionAccelerationCashCost 22, constructionSteps 23, upgradeCosts 24, constructionLoot 31, "
    + "visibleExpression 32, buyableExpression 33, groupName 41, groupLimit 42, buildItem 43, buildAmount 44, sellPrice 45, "
    + "suppressAvailabilityAlert 47, marketCategory 48, blobLoadLimit 53, limitedTimeExpression 54")]
public class ProtoMerchant : ProtoMarketBuilding, IProtoOpenClosed
{
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(20)] public string? description { get; set; }
    [ProtoMember(30)] public ProtoMerchantOffer[] offers { get; set; } = [];
    [ProtoMember(34)] public int maxOffers { get; set; }
    [ProtoMember(35)] public int minOffers { get; set; }

    /// <summary>How long it takes until the next offer comes in place of one that was sold or sent away.</summary>
    [ProtoMember(36)] public int offerWaitSeconds { get; set; }

    [ProtoMember(37)] public ProtoMerchantOrder[] orders { get; set; } = [];

    /// <summary>How long the merchant stays.</summary>
    [ProtoMember(38)] public int activeSeconds { get; set; }

    /// <summary>How long the merchant stays away.</summary>
    [ProtoMember(39)] public int waitSeconds { get; set; }

    [ProtoMember(40)] public int canDismissLevel { get; set; }

    /// <summary>What the merchant may ask for.</summary>
    [ProtoMember(46)] public ProtoMerchantSource[]? sources { get; set; }

    /// <summary>The factor between an item's usual price and the coins of an offer.</summary>
    [ProtoMember(49)] public float goldBonusMultiplier { get; set; }

    [ProtoMember(50)] public float xpBonusMultiplier { get; set; }

    /// <summary>Whether the merchant asks only for what the player can make.</summary>
    [ProtoMember(51)] public bool checkCraftingAbility { get; set; }

    /// <summary>The place looks open while this condition holds. Without a condition it looks closed.</summary>
    [ProtoMember(52)] public ProtoExpression? openExpression { get; set; }
}
