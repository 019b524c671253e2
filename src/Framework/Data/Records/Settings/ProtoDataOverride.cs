namespace Shopvane;

/// <summary>One field of one record with its value for each variant of an experiment.</summary>
public class ProtoDataOverride
{
    [ProtoMember(1)] public string? experimentName { get; set; }

    /// <summary>The values of variants 1, 2, 3 …, separated by ";".</summary>
    [ProtoMember(2)] public string? overrideValues { get; set; }

    [ProtoMember(3), RefersTo(typeof(ProtoData))] public string? protoObjectId { get; set; }

    /// <summary>Member numbers from the record's tag inwards, joined by ".": 110.16 is an item's showInBarn.</summary>
    [ProtoMember(4)] public string? overrideFieldIndex { get; set; }
}
