namespace Shopvane;

/// <summary>A slot for offers of the sea trade.</summary>
[ProtoDerivedFromData(213)]
public class ProtoSeafaringOffer : ProtoData
{
    [ProtoMember(2)] public ProtoExpression? visibleExpression { get; set; }

    /// <summary>Whether it is only open while rented.</summary>
    [ProtoMember(3)] public bool rentable { get; set; }

    /// <summary>Unix time at which the rent ends.</summary>
    public long expiration;
}
