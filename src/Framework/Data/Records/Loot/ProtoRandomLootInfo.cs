namespace Shopvane;

/// <summary>A drop that a roll decides.</summary>
[ProtoDerivedFromData(401)]
public class ProtoRandomLootInfo : ProtoFixedLootInfo
{
    /// <summary>Chance from 0 to 1.</summary>
    [ProtoMember(8)] public float dropRate;

    /// <summary>At most one drop of a group is given.</summary>
    [ProtoMember(9)] public string? xorGroup;

    [ProtoMember(10)] public ProtoExpression? dropRateExpression { get; set; }
}
