namespace Shopvane;

/// <summary>The factor by which the order board pays more when an item was produced for the first time.</summary>
[ProtoDerivedFromData(130)]
public class ProtoFirstProduction : ProtoData
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? productionId { get; set; }
    [ProtoMember(2)] public float multiple { get; set; }
}
