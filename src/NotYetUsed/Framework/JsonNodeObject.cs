using System.Text;

namespace QXMondraPlugin;

/// <summary>A node with members by name, in the order in which they were added.</summary>
public sealed class JsonNodeObject : JsonNode
{
    private readonly OrderedDictionary<string, JsonNode> members = [];

    public override JsonType Type => JsonType.Object;

    public override OrderedDictionary<string, JsonNode> AsDict() => members;

    public override JsonNode? Get(string path)
    {
        if (path.Length == 0)
            return this;
        var (key, others) = FirstStep(path.TrimStart(' ', '.'));
        return members.TryGetValue(key, out var member) ? member.Get(others) : null;
    }

    internal override void Write(StringBuilder text, JsonStyle style, int indent) =>
        style.WriteAll(text, indent, "{}", members, (member, deeper) =>
        {
            text.Append('"').Append(member.Key).Append(style.IsPhp ? "\"=>" : "\":");
            member.Value.Write(text, style, deeper);
        });

    /// <summary>Splits off the first key of a path. A bare key ends before the next "[" or "."; one in brackets, quotes or both may contain them.</summary>
    private static (string Key, string Others) FirstStep(string path)
    {
        var opening = path.StartsWith("[\"", StringComparison.Ordinal) ? "[\"" : path is ['[' or '"', ..] ? path[..1] : "";
        if (opening.Length == 0)
        {
            var next = path.AsSpan().IndexOfAny('[', '.');
            return next < 0 ? (path, "") : (path[..next], path[next..]);
        }
        var closing = opening switch
        {
            "[\"" => "\"]",
            "[" => "]",
            _ => "\"",
        };
        var end = path.IndexOf(closing, opening.Length, StringComparison.Ordinal);
        return end < 0 ? (path[opening.Length..], "") : (path[opening.Length..end], path[(end + closing.Length)..]);
    }
}
