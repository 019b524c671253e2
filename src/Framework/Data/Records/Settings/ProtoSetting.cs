namespace Shopvane;

/// <summary>A named value of the design data.</summary>
[ProtoDerivedFromData(113)]
public class ProtoSetting : ProtoData
{
    [ProtoMember(2)] public string? stringValue { get; set; }
    [ProtoMember(3)] public ProtoExpression? expressionValue { get; set; }

    public static implicit operator ProtoExpression?(ProtoSetting? setting) => setting?.expressionValue;

    public static implicit operator int(ProtoSetting? setting) => NamedValue.ToInt(setting?.id, setting?.stringValue);

    public static implicit operator float(ProtoSetting? setting) => NamedValue.ToFloat(setting?.id, setting?.stringValue);

    public static implicit operator string(ProtoSetting? setting) => setting?.stringValue ?? "";
}
