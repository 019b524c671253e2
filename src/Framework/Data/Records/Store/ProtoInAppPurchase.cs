namespace Shopvane;

/// <summary>A package sold for real money.</summary>
[ProtoDerivedFromData(214)]
public class ProtoInAppPurchase : ProtoData
{
    /// <summary>The product code in the store's catalogue. A package that the catalogue doesn't have is not offered.</summary>
    [ProtoMember(2)] public string? itemCode { get; set; }

    [ProtoMember(9), RefersTo(typeof(AtlasSprite))] public string? icon { get; set; }
    [ProtoMember(10)] public bool showToUser { get; set; }

    /// <summary>What the package grants.</summary>
    [ProtoMember(11), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? currencyAmounts { get; set; }

    /// <summary>How many percent it costs less than its goods one by one; 0 shows nothing.</summary>
    [ProtoMember(12)] public int percentOff { get; set; }

    [ProtoMember(21)] public int value { get; set; }
    [ProtoMember(22)] public bool trackAsStarterPack { get; set; }

    /// <summary>The package that players who buy again are offered instead.</summary>
    [ProtoMember(23), RefersTo(typeof(ProtoInAppPurchase))] public string? repeatBuyerReplacement { get; set; }
}
