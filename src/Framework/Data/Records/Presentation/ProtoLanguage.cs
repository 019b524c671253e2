namespace Shopvane;

/// <summary>A package of texts, compressed.</summary>
[ProtoDerivedFromData(123)]
public class ProtoLanguage : ProtoData
{
    [ProtoMember(2)] public byte[]? data { get; set; }
}
