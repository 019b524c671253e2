namespace Shopvane;

/// <summary>A drop that is granted by chance.</summary>
[ProtoDerivedFromData(RecordClass.RandomLoot)]
public class ProtoRandomLootInfo : ProtoFixedLootInfo
{
    /// <summary>Chance from 0 to 1.</summary>
    [ProtoMember(8)] public float dropRate;

    /// <summary>At most one drop of each group is granted.</summary>
    [ProtoMember(9)] public string? xorGroup;

    [ProtoMember(10)] public ProtoExpression? dropRateExpression { get; set; }
}
