namespace Shopvane;

/// <summary>The packages of a flash sale.</summary>
[ProtoDerivedFromData(217)]
public class ProtoFlashSaleMotd : ProtoData
{
    [ProtoMember(2), ProtoSkipOverrideCodeGen] public ProtoFlashSalePackage[] packages { get; set; } = [];
}
