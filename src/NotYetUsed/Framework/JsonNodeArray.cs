/*
 * Holds child nodes in order and follows paths that lead through an index. Get reads the number in
 * the first brackets and hands the rest on, so "[2].name" asks the item at index 2 for ".name".
 */
using System.Globalization;
using System.Text;

namespace QXMondraPlugin;

public sealed class JsonNodeArray : JsonNode
{
    private readonly List<JsonNode> items = [];

    public override JsonType Type => JsonType.Array;

    public override List<JsonNode> AsList() => items;

    public override JsonNode? Get(string path)
    {
        if (path.Length == 0)
            return this;
        var begin = path.IndexOf('[', StringComparison.Ordinal);
        var end = path.IndexOf(']', begin + 1);
        if (begin < 0 || end <= begin)
            return null;
        var number = path.AsSpan(begin + 1, end - begin - 1);
        // Only plain digits pass, so a sign or a space leads to null, as does an index beyond the
        // end.
        return int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var index) && index < items.Count
            ? items[index].Get(path[(end + 1)..])
            : null;
    }

    internal override void Write(StringBuilder text, JsonStyle style, int indent) =>
        style.WriteAll(text, indent, "[]", items, (item, deeper) => item.Write(text, style, deeper));
}
