/*
 * Holds a text, possibly null, that can be replaced, parsed as a whole number or written in
 * quotes.
 */
using System.Globalization;
using System.Text;

namespace QXMondraPlugin;

public sealed class JsonNodeValueString(string? value) : JsonNode
{
    public string? Value { get; set; } = value;

    public override JsonType Type => JsonType.Value_String;

    public override string? AsString() => Value;

    public override int AsInt() =>
        int.TryParse(Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"{Value} can't parse to int!");

    /// <summary>The text without quotes.</summary>
    public override string ToString() => Value ?? "";

    /// <summary>
    /// Backslashes are doubled first; the other way round, those just put before quotes would be
    /// doubled as well.
    /// </summary>
    internal override void Write(StringBuilder text, JsonStyle style, int indent) =>
        text.Append('"').Append(Value?.Replace("\\", "\\\\").Replace("\"", "\\\"")).Append('"');
}
