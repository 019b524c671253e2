using System.Globalization;
using System.Text;

namespace Shopvane.Engine;

/// <summary>A parser that forgives wrong commas and unknown words, but gives up on a tree that is too deep.</summary>
internal ref struct JsonReader(string text)
{
    private const int Deepest = 200;

    private readonly ReadOnlySpan<char> text = text;
    private int at;
    private int depth;
    private bool isTooDeep;

    public object? Read()
    {
        var value = Value();
        return isTooDeep ? null : value;
    }

    private object? Value()
    {
        switch (Peek())
        {
            case '{':
                return Object();
            case '[':
                return List();
            case '"':
                return String();
            case '-' or (>= '0' and <= '9'):
                return Number();
            case '\0':
                return null;
            default:
                return Word();
        }
    }

    private OrderedMap? Object()
    {
        if (!Enter())
            return null;
        var map = new OrderedMap();
        while (true)
        {
            switch (Peek())
            {
                case ',':
                    at++;
                    continue;
                case '}':
                    at++;
                    depth--;
                    return map;
                case '"' when String() is { } key && Peek() == ':':
                    at++;
                    map[key] = Value();
                    if (isTooDeep)
                        return null;
                    continue;
                default:
                    depth--;
                    return null;
            }
        }
    }

    private List<object?>? List()
    {
        if (!Enter())
            return null;
        var list = new List<object?>();
        while (true)
        {
            switch (Peek())
            {
                case ',':
                    at++;
                    continue;
                case ']':
                    at++;
                    depth--;
                    return list;
                case '\0' or '}' or ':':
                    depth--;
                    return null;
                default:
                    list.Add(Value());
                    if (isTooDeep)
                        return null;
                    continue;
            }
        }
    }

    private bool Enter()
    {
        at++;
        isTooDeep |= ++depth > Deepest;
        return !isTooDeep;
    }

    private string? String()
    {
        at++;
        var plain = text[at..].IndexOfAny('"', '\\');
        if (plain < 0)
        {
            at = text.Length;
            return null;
        }
        if (text[at + plain] == '"')
        {
            var whole = text.Slice(at, plain).ToString();
            at += plain + 1;
            return whole;
        }
        var result = new StringBuilder();
        while (at < text.Length)
        {
            var c = text[at++];
            if (c == '"')
                return result.ToString();
            if (c != '\\')
                result.Append(c);
            else if (at < text.Length)
                Escape(text[at++], result);
        }
        return null;
    }

    private void Escape(char c, StringBuilder result)
    {
        switch (c)
        {
            case '"' or '\\' or '/':
                result.Append(c);
                break;
            case 'b':
                result.Append('\b');
                break;
            case 'f':
                result.Append('\f');
                break;
            case 'n':
                result.Append('\n');
                break;
            case 'r':
                result.Append('\r');
                break;
            case 't':
                result.Append('\t');
                break;
            case 'u' when at + 4 <= text.Length
                && ushort.TryParse(text.Slice(at, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code):
                result.Append((char)code);
                at += 4;
                break;
        }
    }

    private object? Number()
    {
        var word = Bare();
        if (!word.ContainsAny('.', 'e', 'E') && long.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var whole))
            return whole;
        return double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    private object? Word() => Bare() switch
    {
        "true" => true,
        "false" => false,
        _ => null,
    };

    private ReadOnlySpan<char> Bare()
    {
        var start = at;
        while (at < text.Length && !char.IsWhiteSpace(text[at]) && text[at] is not ('{' or '}' or '[' or ']' or ',' or ':' or '"'))
            at++;
        if (at == start)
            at++;
        return text[start..Math.Min(at, text.Length)];
    }

    private char Peek()
    {
        while (at < text.Length && char.IsWhiteSpace(text[at]))
            at++;
        return at < text.Length ? text[at] : '\0';
    }
}
