namespace Shopvane;

/// <summary>Rules that give records other templates while a condition holds.</summary>
[ProtoDerivedFromData(124)]
public class ProtoArtSwap : ProtoData
{
    [ProtoMember(2)] public ProtoArtSwapRule[]? rules;
}
