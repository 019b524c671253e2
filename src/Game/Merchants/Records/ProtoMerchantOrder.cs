namespace Shopvane;

/// <summary>Several offers that belong together.</summary>
public class ProtoMerchantOrder
{
    [ProtoMember(1)] public string? id { get; set; }
    [ProtoMember(2)] public string? merchantId { get; set; }
    [ProtoMember(3)] public int minLevel { get; set; }
    [ProtoMember(4)] public int maxLevel { get; set; }
    [ProtoMember(5), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    [ProtoMember(6)] public ProtoMerchantOffer[] offers { get; set; } = [];
}
