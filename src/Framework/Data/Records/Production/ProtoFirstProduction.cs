namespace Shopvane;

/// <summary>How much more the order board pays for the first of an item.</summary>
[ProtoDerivedFromData(130)]
public class ProtoFirstProduction : ProtoData
{
    [ProtoMember(1), RefersTo(typeof(ProtoInventoryItem))] public string? productionId { get; set; }
    [ProtoMember(2)] public float multiple { get; set; }
}
