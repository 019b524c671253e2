namespace Shopvane;

/// <summary>What the troll takes and gives.</summary>
[ProtoDerivedFromData(222)]
public class ProtoTrollMerchantItemMap : ProtoData
{
    [ProtoMember(2)] public string? merchantId { get; set; }
    [ProtoMember(48)] public string[] ingredients { get; set; } = [];
    [ProtoMember(49), SpreadsheetColumnName("trollOfferItems")] public string[] trollofferitems { get; set; } = [];
}
