namespace Shopvane;

/// <summary>Single fields of records that change for players of an experiment's variant.</summary>
[ProtoDerivedFromData(229)]
public class ProtoDataOverrideTable : ProtoData
{
    [ProtoMember(2)] public ProtoDataOverride[]? Entries { get; set; }
}
