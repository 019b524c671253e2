namespace Shopvane;

/// <summary>A level of the barn or the silo.</summary>
[ProtoDerivedFromData(211)]
public class ProtoStorageLevel : ProtoData
{
    [ProtoMember(2)] public int level { get; set; }
    [ProtoMember(3)] public int totalItems { get; set; }

    /// <summary>The price of the upgrade from this level to the next.</summary>
    [ProtoMember(4), RefersTo(typeof(ProtoInventoryItem))] public KeyValuePair<string, int>[]? upgradeCosts { get; set; }

    [ProtoMember(5)] public FarmStorageType type { get; set; }
}
