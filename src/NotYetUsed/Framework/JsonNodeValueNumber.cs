/*
 * Keeps a number and a truth value in two nullable fields, of which at most one is set; null means
 * that neither is. The setters replace both at once to hold to that. AsDouble and AsBool throw if
 * their own field is empty, while AsString has a text for each case, which Write adds without
 * quotes.
 */
using System.Globalization;
using System.Text;

namespace QXMondraPlugin;

/// <summary>A number, a truth value or null.</summary>
public sealed class JsonNodeValueNumber : JsonNode
{
    private const string WrongKind = "Value type 不同";

    private double? number;
    private bool? truth;

    /// <summary>Creates a null.</summary>
    public JsonNodeValueNumber() { }

    public JsonNodeValueNumber(double value) => SetValue(value);

    public JsonNodeValueNumber(bool value) => SetValue(value);

    public override JsonType Type => JsonType.Value_Number;

    public override bool IsNull => number is null && truth is null;

    public bool IsBool => truth is not null;

    public void SetValue(double value) => (number, truth) = (value, null);

    public void SetValue(bool value) => (number, truth) = (null, value);

    public void SetNull() => (number, truth) = (null, null);

    public override double AsDouble() => number ?? throw new InvalidOperationException(WrongKind);

    /// <summary>
    /// Cuts the fraction off towards zero: 2.9 gives 2 and -2.9 gives -2.
    /// </summary>
    public override int AsInt() => (int)AsDouble();

    public override bool AsBool() => truth ?? throw new InvalidOperationException(WrongKind);

    /// <summary>
    /// Rounds to 15 significant digits, so 0.1 + 0.2 reads "0.3".
    /// </summary>
    public override string AsString() => truth switch
    {
        true => "true",
        false => "false",
        null => number?.ToString("G15", CultureInfo.InvariantCulture) ?? "null",
    };

    internal override void Write(StringBuilder text, JsonStyle style, int indent) => text.Append(AsString());
}
