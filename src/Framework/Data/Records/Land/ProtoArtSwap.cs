namespace Shopvane;

/// <summary>Rules that dress records in other art while a condition holds.</summary>
[ProtoDerivedFromData(124)]
public class ProtoArtSwap : ProtoData
{
    [ProtoMember(2)] public ProtoArtSwapRule[]? rules;
}
