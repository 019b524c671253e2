namespace Shopvane;

/// <summary>A fixed set of items.</summary>
[ProtoDerivedFromData(127)]
public class ProtoInventoryBundle : ProtoData
{
    [ProtoMember(2), RefersTo(typeof(ProtoInventoryItem))] public Dictionary<string, int>? items { get; set; }
}
