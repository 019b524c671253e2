namespace Shopvane;

/// <summary>Changes to single fields of records for players in some variant of an experiment.</summary>
[ProtoDerivedFromData(229)]
public class ProtoDataOverrideTable : ProtoData
{
    [ProtoMember(2)] public ProtoDataOverride[]? Entries { get; set; }
}
