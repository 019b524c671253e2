namespace Shopvane;

/// <summary>A drop that depends on the heroes taking part.</summary>
[ProtoDerivedFromData(RecordClass.HeroLoot)]
public class ProtoHeroLootInfo : ProtoFixedLootInfo
{
    /// <summary>The hero that counts, along with others whose ids begin with this one; empty for all heroes.</summary>
    [ProtoMember(8), RefersTo(typeof(ProtoHero))] public string? hero;

    /// <summary>Chance from 0 to 1 that each hero adds.</summary>
    [ProtoMember(9)] public float dropRate;

    /// <summary>Whether the heroes' amounts are added up; if not, the largest counts.</summary>
    [ProtoMember(10)] public bool addAmount;

    [ProtoMember(11)] public ProtoExpression? dropRateExpression { get; set; }

    /// <summary>Whether the first roll of the item from this table always succeeds.</summary>
    [ProtoMember(12)] public bool firstTimeGuarantee;
}
