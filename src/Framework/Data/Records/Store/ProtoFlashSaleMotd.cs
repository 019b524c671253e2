namespace Shopvane;

/// <summary>The packages of a flash sale.</summary>
[ProtoDerivedFromData(217)]
public class ProtoFlashSaleMotd : ProtoData
{
    [ProtoMember(2)] public ProtoFlashSalePackage[] packages { get; set; } = [];
}
