namespace Shopvane;

/// <summary>One value that an experiment changes for this player.</summary>
public sealed record ExperimentOverrideData(ProtoData? protoObj, string? FieldIndex, string OverrideValue);
