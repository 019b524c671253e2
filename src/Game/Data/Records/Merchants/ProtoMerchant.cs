/*
 * Holds the settings of one merchant: the store entry, the construction, and the rules for visits
 * and offers. The record only carries limits, times and lists; choosing offers and keeping time is
 * left to the code that reads it. The numbers do not follow the order of topics, as
 * constructionLoot has 31 while the other construction values have 21 to 24, so look through the
 * whole class for a free number before adding a property.
 */
namespace Shopvane;

/// <summary>A merchant who visits the farm.</summary>
[ProtoDerivedFromData(206)]
public class ProtoMerchant : ProtoData, IProtoMultiStageBuilding, IProtoMarketItem, IProtoPrefab, IProtoOpenClosed, IProtoItem
{
    [ProtoMember(5), RefersTo(typeof(AtlasSprite))] public string? marketIcon { get; set; }
    [ProtoMember(6), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }
    [ProtoMember(12), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(14)] public bool showInMarket { get; set; }
    [ProtoMember(15)] public int marketPriority { get; set; }
    [ProtoMember(16)] public int maxInstances { get; set; }
    [ProtoMember(17), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(18)] public string? name { get; set; }
    [ProtoMember(19), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(20)] public string? description { get; set; }
    [ProtoMember(21), ProtoValidateNonNegativeInt32] public int constructionTimeSeconds { get; set; }
    [ProtoMember(22)] public int constructionAccelerationCashCost { get; set; }
    [ProtoMember(23)] public int constructionSteps { get; set; }
    [ProtoMember(24), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }
    /// <summary>
    /// Starts empty, as orders does, while sources further down may be null; code that goes through
    /// all three needs a null check only for the last.
    /// </summary>
    [ProtoMember(30)] public ProtoMerchantOffer[] offers { get; set; } = [];
    [ProtoMember(31), RefersTo(typeof(ProtoLootTable))] public string? constructionLoot { get; set; }
    [ProtoMember(32)] public ProtoExpression? visibleExpression { get; set; }
    [ProtoMember(33)] public ProtoExpression? buyableExpression { get; set; }
    /// <summary>
    /// Upper bound of a range whose lower bound is minOffers; change the two together so that the
    /// minimum does not pass the maximum.
    /// </summary>
    [ProtoMember(34)] public int maxOffers { get; set; }
    [ProtoMember(35)] public int minOffers { get; set; }

    /// <summary>From a filled or dismissed offer to the next in its place.</summary>
    [ProtoMember(36)] public int offerWaitSeconds { get; set; }

    /// <summary>
    /// Uses a record type of its own, so an entry of offers cannot stand in for one of orders.
    /// </summary>
    [ProtoMember(37)] public ProtoMerchantOrder[] orders { get; set; } = [];

    /// <summary>How long the merchant stays.</summary>
    [ProtoMember(38)] public int activeSeconds { get; set; }

    /// <summary>How long the merchant stays away.</summary>
    [ProtoMember(39)] public int waitSeconds { get; set; }

    /// <summary>
    /// Is 0 when the data has no value, and unlike levelUnlock it is not marked as non-negative.
    /// </summary>
    [ProtoMember(40)] public int canDismissLevel { get; set; }
    [ProtoMember(41)] public string? groupName { get; set; }
    [ProtoMember(42)] public int groupLimit { get; set; }
    [ProtoMember(43), RefersTo(typeof(ProtoInventoryItem))] public string? buildItem { get; set; }
    [ProtoMember(44)] public int buildAmount { get; set; }
    [ProtoMember(45)] public int sellPrice { get; set; }

    /// <summary>What the merchant may ask for.</summary>
    [ProtoMember(46)] public ProtoMerchantSource[]? sources { get; set; }

    [ProtoMember(47)] public bool suppressAvailabilityAlert { get; set; }
    [ProtoMember(48)] public int marketCategory { get; set; }

    /// <summary>Coins of an offer beside the item's usual price.</summary>
    [ProtoMember(49)] public float goldBonusMultiplier { get; set; }

    /// <summary>
    /// Defaults to 0 and not to 1, as goldBonusMultiplier does: with no value in the data, 40
    /// points times this multiplier are 0, not 40.
    /// </summary>
    [ProtoMember(50)] public float xpBonusMultiplier { get; set; }

    /// <summary>Asks only for what the player can make.</summary>
    [ProtoMember(51)] public bool checkCraftingAbility { get; set; }

    [ProtoMember(52)] public ProtoExpression? openExpression { get; set; }
    [ProtoMember(53)] public int blobLoadLimit { get; set; }
    [ProtoMember(54)] public ProtoExpression? limitedTimeExpression { get; set; }

    /// <summary>
    /// The one property here that is neither numbered nor taken into the generated overrides; it
    /// starts false.
    /// </summary>
    [ProtoSkipOverrideCodeGen] public bool isGranted { get; set; }
}
