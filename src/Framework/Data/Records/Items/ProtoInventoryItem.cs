namespace Shopvane;

/// <summary>Anything the player can hold: goods, crops, currencies, tools, event tokens.</summary>
[ProtoDerivedFromData(110)]
public class ProtoInventoryItem : ProtoData, IProtoItem
{
    /// <summary>The ingredients of one unit.</summary>
    [ProtoMember(3), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? purchaseCosts { get; set; }

    [ProtoMember(9), ProtoValidateNonNegativeInt32] public int levelUnlock { get; set; }
    [ProtoMember(15), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(16)] public bool showInBarn { get; set; }
    [ProtoMember(17)] public bool showInSilo { get; set; }
    [ProtoMember(18)] public string? rarity { get; set; }

    /// <summary>Records that produce the item, for the item guide.</summary>
    [ProtoMember(19), RefersTo(typeof(ProtoData))] public string? source1 { get; set; }

    [ProtoMember(20), RefersTo(typeof(ProtoData))] public string? source2 { get; set; }
    [ProtoMember(21), RefersTo(typeof(ProtoData))] public string? source3 { get; set; }

    /// <summary>Seconds to make one unit.</summary>
    [ProtoMember(22)] public int creationTimeSeconds { get; set; }

    /// <summary>Gems to finish a job of this item at once.</summary>
    [ProtoMember(23)] public int creationAccelerationCashCost { get; set; }

    /// <summary>Coins for each unit sold.</summary>
    [ProtoMember(24)] public int sellPrice { get; set; }

    /// <summary>Gems for each missing unit.</summary>
    [ProtoMember(25)] public int hardCashPrice { get; set; }

    /// <summary>Loot table rolled as an extra when a job of this item is done.</summary>
    [ProtoMember(26), RefersTo(typeof(ProtoLootTable))] public string? craftingLoot { get; set; }

    /// <summary>Seconds to make one unit together with all its ingredients.</summary>
    [ProtoMember(27)] public int creationTimeFromScratchSeconds { get; set; }

    [ProtoMember(28)] public int storageLimit { get; set; }
    [ProtoMember(30)] public ProtoExpression? visibleExpression { get; set; }

    /// <summary>Whether it is listed even earlier than one level before it is unlocked.</summary>
    [ProtoMember(31)] public bool canBeVisibleBeforeAlmostUnlocked { get; set; }

    [ProtoMember(32)] public int minSeafaringAmount { get; set; }
    [ProtoMember(33)] public int maxSeafaringAmount { get; set; }
    [ProtoMember(34)] public string? seafaringCurrency { get; set; }
    [ProtoMember(35)] public bool seafaringBlackList { get; set; }

    /// <summary>Sound of a collected pickup; the general one if empty.</summary>
    [ProtoMember(38), RefersTo(typeof(ProtoSound))] public string? dooberCollectSound { get; set; }

    /// <summary>Merchants ask for the item only below this level, so 0 keeps it out.</summary>
    [ProtoMember(43)] public int hideInMerchantLevel { get; set; }

    /// <summary>The row of the stack size table that decides how many units an offer asks for.</summary>
    [ProtoMember(44)] public int difficulty { get; set; }

    /// <summary>Coins a merchant pays for one unit.</summary>
    [ProtoMember(45)] public int offerPrice { get; set; }

    [ProtoMember(46)] public int offerXp { get; set; }
    [ProtoMember(47)] public int hideInDragonMerchantLevel { get; set; }

    /// <summary>How many the player can hold; 0 means no limit.</summary>
    [ProtoMember(49)] public int maxInventoryCount { get; set; }

    [ProtoMember(50)] public bool canSendToZaduZorud { get; set; }
    [ProtoMember(51)] public bool isBasic { get; set; }

    /// <summary>The item that is granted instead of this one when a job is done.</summary>
    [ProtoMember(52), RefersTo(typeof(ProtoInventoryItem))] public string? craftingRewardOverride { get; set; }

    [ProtoMember(53)] public int craftingRewardAmountOverride { get; set; }

    /// <summary>The workshop that makes the item instead of the usual one.</summary>
    [ProtoMember(54), RefersTo(typeof(ProtoWorkshop))] public string? craftingLocationOverride { get; set; }

    [ProtoMember(55)] public bool isRare { get; set; }
    [ProtoMember(56)] public int minSeafaringPrice { get; set; }
    [ProtoMember(57)] public int maxSeafaringPrice { get; set; }

    /// <summary>Land where the item is found.</summary>
    [ProtoMember(58), RefersTo(typeof(ProtoLandExpansion))] public string? expansion1 { get; set; }

    [ProtoMember(59), RefersTo(typeof(ProtoLandExpansion))] public string? expansion2 { get; set; }
    [ProtoMember(60)] public bool allowMaxOverflow { get; set; }
    [ProtoMember(61), RefersTo(typeof(ProtoEvent))] public string? forEventId { get; set; }
    [ProtoMember(62)] public int ordersBonusBarPoints { get; set; }

    /// <summary>Evaluated in place of the pickup when an event reward of this item is collected.</summary>
    [ProtoMember(63)] public ProtoExpression? customGrantExpression { get; set; }

    /// <summary>Whether it is kept in the farm's storage: in the barn or the silo.</summary>
    public bool showInStorage => showInBarn || showInSilo;
}
