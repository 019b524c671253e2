using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>
/// Turns values of records into texts that people can edit, and back. Lists are "&lt;a&gt;&lt;b&gt;", costs and tables
/// "&lt;coin,5&gt;&lt;key,1&gt;", the tokens of an expression "&lt;a,b,c&gt;". A nested record is "&lt;,&gt;" with all its members
/// in their order. A backslash goes before each mark that belongs to a text, and \0 stands for null.
/// </summary>
internal static class MemberText
{
    private const string None = @"\0";

    public static string Write(object? value) => value switch
    {
        null => None,
        string text => text.Replace(@"\", @"\\").Replace("<", @"\<").Replace(">", @"\>").Replace(",", @"\,"),
        bool flag => flag ? "true" : "false",
        float or int or long or Enum => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        byte[] packed => Write(Encoding.UTF8.GetString(Zip.Decompress(packed))),
        ProtoExpression expression => expression.rpnStream is { Length: > 0 } tokens ? Item(tokens) : "",
        string[] or int[] => string.Concat(((IEnumerable)value).Cast<object>().Select(element => Item([element]))),
        IEnumerable<KeyValuePair<string, int>> pairs => Table(pairs),
        IEnumerable<KeyValuePair<string, string>> pairs => Table(pairs),
        IEnumerable<KeyValuePair<string, byte[]>> pairs => Table(pairs),
        object[] records => string.Concat(records.Select(Write)),
        _ => Item(RecordClass.Of(value.GetType()).Members.Select(member => member.Get(value))),
    };

    /// <exception cref="FormatException">It is no such value.</exception>
    public static object? Read(RecordMember member, string text)
    {
        if (text == None)
            return null;
        switch (member.Kind)
        {
            case MemberKind.Text:
                return Plain(text);
            case MemberKind.Bytes:
                return Pack(text);
            case MemberKind.Texts:
                return List(text, Plain);
            case MemberKind.Ints:
                return List(text, Number);
            case MemberKind.Pairs:
                return List(text, static item => Pair(item, Number));
            case MemberKind.IntMap:
                return new Dictionary<string, int>(Cut(text, '>').Select(static item => Pair(item, Number)));
            case MemberKind.TextMap:
                return new Dictionary<string, string>(Cut(text, '>').Select(static item => Pair(item, static text => Plain(text)!)));
            case MemberKind.BytesMap:
                return new Dictionary<string, byte[]>(Cut(text, '>').Select(static item => Pair(item, Pack)));
            case MemberKind.Record when member.Type == typeof(ProtoExpression):
                return new ProtoExpression { rpnStream = Cut(text, '>') is [var tokens] ? [.. Cut(tokens, ',').Select(static token => Plain(token)!)] : null };
            case MemberKind.Record:
                return Record(member.Nested!, Cut(text, '>').Single());
            case MemberKind.Records:
                var items = Cut(text, '>');
                var records = Array.CreateInstance(member.Nested!.Type, items.Count);
                for (var i = 0; i < items.Count; i++)
                    records.SetValue(Record(member.Nested, items[i]), i);
                return items.Count > 0 ? records : null;
            default:
                return ValueText.TryParse(member.Type, text, out var value) ? value : throw new FormatException($"'{text}' is no {member.Type.Name}");
        }
    }

    private static string Item(IEnumerable<object?> values) => $"<{string.Join(',', values.Select(Write))}>";

    private static string Table<T>(IEnumerable<KeyValuePair<string, T>> pairs) => string.Concat(pairs.Select(static pair => Item([pair.Key, pair.Value])));

    private static object Record(RecordClass type, string item)
    {
        var values = Cut(item, ',');
        if (values.Count != type.Members.Length)
            throw new FormatException($"{type.Type.Name} has {type.Members.Length} members, and not {values.Count}: '{item}'");
        var record = type.Create();
        foreach (var (member, value) in type.Members.Zip(values))
            member.Set(record, Read(member, value));
        return record;
    }

    private static T[]? List<T>(string text, Func<string, T> read) => Cut(text, '>') is { Count: > 0 } items ? [.. items.Select(read)] : null;

    private static KeyValuePair<string, T> Pair<T>(string item, Func<string, T> read) =>
        Cut(item, ',') is [var key, var value] ? new(Plain(key)!, read(value)) : throw new FormatException($"'{item}' is no pair");

    private static int Number(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{text}' is no number");

    private static byte[] Pack(string text) => Zip.Compress(Encoding.UTF8.GetBytes(Plain(text)!));

    private static string? Plain(string text)
    {
        if (text == None)
            return null;
        var plain = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
            plain.Append(text[i] == '\\' && i + 1 < text.Length ? text[++i] : text[i]);
        return plain.ToString();
    }

    /// <summary>The insides of all brackets, for '>'; for ',' what stands between commas. Marks within inner brackets don't count.</summary>
    private static List<string> Cut(string text, char mark)
    {
        var (parts, depth, start) = (new List<string>(), 0, 0);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\\')
                i++;
            else if (text[i] == '<' && depth++ == 0 && mark == '>')
                start = i + 1;
            else if ((text[i] == '>' && --depth == 0 && mark == '>') || (text[i] == ',' && depth == 0 && mark == ','))
            {
                parts.Add(text[start..i]);
                start = i + 1;
            }
        }
        if (depth != 0)
            throw new FormatException($"The brackets of '{text}' don't match");
        if (mark == ',')
            parts.Add(text[start..]);
        return parts;
    }
}
