using System.Collections;
using System.Globalization;
using System.Text;

namespace Shopvane.Engine;

/// <summary>Writes a tree as JSON piece by piece, so that a large one can be spread over frames. The tree must not change meanwhile.</summary>
public sealed class JsonWriter(object? root, StringBuilder builder)
{
    private readonly Stack<Level> open = [];
    private bool isBegun;

    private sealed class Level(IDictionaryEnumerator? entries, IList? list)
    {
        public readonly IDictionaryEnumerator? Entries = entries;
        public readonly IList? List = list;
        public readonly int Count = list?.Count ?? 0;
        public int Index;
    }

    public StringBuilder Builder => builder;

    /// <summary>Writes up to and including the next entry of an object; false when the text is complete.</summary>
    /// <exception cref="InvalidOperationException">An object was changed between two steps, or a list became shorter; the text is useless.</exception>
    public bool Step()
    {
        if (!isBegun)
        {
            isBegun = true;
            Begin(root);
        }
        while (open.TryPeek(out var level))
        {
            if (level.Entries is { } entries)
            {
                if (!entries.MoveNext())
                {
                    builder.Append('}');
                    open.Pop();
                    continue;
                }
                if (level.Index++ > 0)
                    builder.Append(',');
                Text(entries.Key.ToString()!);
                builder.Append(':');
                Begin(entries.Value);
                return true;
            }
            if (level.Index == level.Count)
            {
                builder.Append(']');
                open.Pop();
                continue;
            }
            if (level.Index >= level.List!.Count)
                throw new InvalidOperationException("A list became shorter while it was written");
            if (level.Index > 0)
                builder.Append(',');
            Begin(level.List[level.Index++]);
        }
        return false;
    }

    private void Begin(object? value)
    {
        switch (value)
        {
            case IDictionary map:
                builder.Append('{');
                open.Push(new Level(map.GetEnumerator(), null));
                break;
            case IList list:
                builder.Append('[');
                open.Push(new Level(null, list));
                break;
            default:
                Plain(value);
                break;
        }
    }

    private void Plain(object? value)
    {
        var invariant = CultureInfo.InvariantCulture;
        switch (value)
        {
            case null:
                builder.Append("null");
                break;
            case bool b:
                builder.Append(b ? "true" : "false");
                break;
            // JSON has no such numbers.
            case float.NaN or float.PositiveInfinity or float.NegativeInfinity or double.NaN or double.PositiveInfinity or double.NegativeInfinity:
                builder.Append("null");
                break;
            case float f:
                builder.Append(f.ToString("G7", invariant));
                break;
            case double d:
                builder.Append(d.ToString("G15", invariant));
                break;
            case Enum:
                Text(value.ToString()!);
                break;
            case sbyte or byte or short or ushort or int or uint or long or ulong or decimal:
                builder.Append(((IFormattable)value).ToString(null, invariant));
                break;
            default:
                Text(value.ToString() ?? "");
                break;
        }
    }

    private void Text(string text)
    {
        builder.Append('"');
        foreach (var c in text)
            switch (c)
            {
                case '"':
                    builder.Append("\\\"");
                    break;
                case '\\':
                    builder.Append("\\\\");
                    break;
                case '\b':
                    builder.Append("\\b");
                    break;
                case '\f':
                    builder.Append("\\f");
                    break;
                case '\n':
                    builder.Append("\\n");
                    break;
                case '\r':
                    builder.Append("\\r");
                    break;
                case '\t':
                    builder.Append("\\t");
                    break;
                case >= ' ' and <= '~':
                    builder.Append(c);
                    break;
                default:
                    builder.Append("\\u").Append(((int)c).ToString("x4", CultureInfo.InvariantCulture));
                    break;
            }
        builder.Append('"');
    }
}
