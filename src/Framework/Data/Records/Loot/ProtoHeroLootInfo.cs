namespace Shopvane;

/// <summary>A drop that depends on the heroes taking part.</summary>
[ProtoDerivedFromData(402)]
public class ProtoHeroLootInfo : ProtoFixedLootInfo
{
    /// <summary>Start of the ids of the heroes it applies to; empty applies to any.</summary>
    [ProtoMember(8)] public string? hero;

    /// <summary>Chance from 0 to 1 that each hero adds.</summary>
    [ProtoMember(9)] public float dropRate;

    /// <summary>The heroes' amounts add up; else the largest counts.</summary>
    [ProtoMember(10)] public bool addAmount;

    [ProtoMember(11)] public ProtoExpression? dropRateExpression { get; set; }

    /// <summary>The first roll of the item from this table is certain.</summary>
    [ProtoMember(12)] public bool firstTimeGuarantee;
}
