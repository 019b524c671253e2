namespace Shopvane;

/// <summary>A named balance value: fixed, or computed by an expression when it has no text.</summary>
[ProtoDerivedFromData(227)]
public class ProtoTuning : ProtoData
{
    [ProtoMember(2)] public string? stringValue { get; set; }
    [ProtoMember(3)] public ProtoExpression? expressionValue { get; set; }

    public static implicit operator ProtoExpression?(ProtoTuning? tuning) => tuning?.expressionValue;

    public static implicit operator int(ProtoTuning? tuning) =>
        string.IsNullOrEmpty(tuning?.stringValue) ? 0 : NamedValue.ToInt(tuning.id, tuning.stringValue);

    public static implicit operator float(ProtoTuning? tuning) =>
        string.IsNullOrEmpty(tuning?.stringValue) ? 0f : NamedValue.ToFloat(tuning.id, tuning.stringValue);

    public static implicit operator string(ProtoTuning? tuning) => tuning?.stringValue ?? "";
}
