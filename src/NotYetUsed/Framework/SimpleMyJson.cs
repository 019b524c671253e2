using System.Globalization;
using System.Text;

namespace QXMondraPlugin;

/// <summary>
/// Reads JSON, and much that is nearly JSON: commas, colons and closing brackets may be missing, and the text may end anywhere.
/// </summary>
public sealed class SimpleMyJson
{
    internal const int Deepest = 100;

    private const NumberStyles Number = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;

    private readonly string json;
    private int seed;

    private SimpleMyJson(string json) => this.json = json;

    private bool IsOver => seed >= json.Length;

    /// <summary>Reads a text; null if it is blank.</summary>
    /// <exception cref="FormatException">A key appears twice in an object, or a value can't be read. The message doesn't
    /// quote the text, as it may hold secrets.</exception>
    public static JsonNode? Parse(string json)
    {
        var reader = new SimpleMyJson(json);
        reader.SkipBlanks();
        try
        {
            return reader.IsOver ? null : reader.Scan(0);
        }
        catch (Exception e) when (e is FormatException or ArgumentException)
        {
            throw new FormatException($"parse err: at {reader.seed}", e);
        }
    }

    private JsonNode Scan(int depth)
    {
        if (depth > Deepest)
            throw new FormatException("The tree is too deep");
        switch (json[seed])
        {
            case '{':
                return ScanObject(depth);
            case '[':
                return ScanArray(depth);
            case '"':
                return new JsonNodeValueString(ScanString());
            default:
                return ScanNumber();
        }
    }

    private JsonNodeObject ScanObject(int depth)
    {
        var node = new JsonNodeObject();
        string? key = null;
        for (seed++; !IsOver;)
        {
            var c = json[seed];
            if (c == '}')
            {
                seed++;
                break;
            }
            if (key is null && c == '"')
            {
                var end = json.AsSpan(seed + 1).IndexOfAny('"', '}');
                key = end < 0 ? "" : json.Substring(seed + 1, end);
                seed = end < 0 ? json.Length : seed + 1 + end;
                // A closing bracket within a key ends the object there.
                if (!IsOver && json[seed] == '"')
                    seed++;
            }
            else if (key is null || c is ',' or ':' || IsBlank(c))
                seed++;
            else
            {
                node.AsDict().Add(key, Scan(depth + 1));
                key = null;
            }
        }
        return node;
    }

    private JsonNodeArray ScanArray(int depth)
    {
        var node = new JsonNodeArray();
        for (seed++; !IsOver;)
        {
            var c = json[seed];
            if (c == ']')
            {
                seed++;
                break;
            }
            if (c == ',' || IsBlank(c))
                seed++;
            else
                node.AsList().Add(Scan(depth + 1));
        }
        return node;
    }

    /// <summary>Reads a string. After a backslash the next character has no special meaning, except for a "u", which begins the code of a character.</summary>
    private string ScanString()
    {
        var text = new StringBuilder();
        for (seed++; !IsOver && json[seed] != '"'; seed++)
        {
            if (json[seed] != '\\')
                text.Append(json[seed]);
            else if (++seed >= json.Length)
                break;
            else if (json[seed] != 'u')
                text.Append(json[seed]);
            else if (json.Length - seed <= 4 || json.AsSpan(seed + 1, 4).ContainsAny(" \"\\,:{}[]"))
                text.Append("\\u");
            else
            {
                text.Append((char)ushort.Parse(json.AsSpan(seed + 1, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));
                seed += 4;
            }
        }
        seed++;
        return text.ToString();
    }

    private JsonNodeValueNumber ScanNumber()
    {
        var begin = seed;
        while (!IsOver && json[seed] is not (' ' or ',' or ']' or '}'))
            seed++;
        var token = json[begin..seed].Replace("\n", "");
        return token.ToLowerInvariant() switch
        {
            "true" => new JsonNodeValueNumber(true),
            "false" => new JsonNodeValueNumber(false),
            "null" => new JsonNodeValueNumber(),
            _ when double.TryParse(token, Number, CultureInfo.InvariantCulture, out var value) && double.IsFinite(value) => new JsonNodeValueNumber(value),
            _ => throw new FormatException("Neither a number nor a word of JSON"),
        };
    }

    private void SkipBlanks()
    {
        while (!IsOver && IsBlank(json[seed]))
            seed++;
    }

    private static bool IsBlank(char c) => c is ' ' or '\t' or '\n' or '\r';
}
