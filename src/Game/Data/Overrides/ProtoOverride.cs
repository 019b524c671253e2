using System.Globalization;
using System.Reflection;
using System.Text;

namespace Shopvane;

/// <summary>
/// The values of one record as plain values and texts, for editing outside the game. Lists read "&lt;a&gt;&lt;b&gt;", pairs and maps
/// "&lt;key,value&gt;&lt;key,value&gt;". Nothing is escaped.
/// </summary>
public abstract class ProtoOverride
{
    /// <summary>Writes the values into the record of the same id.</summary>
    public abstract void Override();

    /// <summary>Reads the values of something that stands in a record from one piece of a list.</summary>
    public virtual void Override(string str) { }

    public static TOverride Create<TOverride>(List<ProtoMemberEntry> entryList) where TOverride : ProtoOverride, new()
    {
        var made = new TOverride();
        made.InitWithEntryList(entryList);
        return made;
    }

    /// <summary>One for each record, in their order.</summary>
    public static List<TOverride> CreateList<TRecord, TOverride>(IReadOnlyDictionary<string, TRecord> records)
        where TRecord : ProtoData where TOverride : ProtoOverride, new() =>
        [.. records.Values.Select(record => Create<TOverride>(CrackSerializer.Proto2MemberEntryList(record)))];

    /// <summary>Fills the fields that are named like the entries.</summary>
    public void InitWithEntryList(List<ProtoMemberEntry> entryList)
    {
        foreach (var entry in entryList)
        {
            if (GetType().GetField(entry.mName) is not { } field)
                continue;
            if (ProtoMemberEntry.IsSimpleType(entry.mType))
                field.SetValue(this, entry.mValue);
            else if (entry.mValue is byte[] bytes)
            {
                if (bytes.Length > 0)
                    field.SetValue(this, Encoding.UTF8.GetString(Zip.Decompress(bytes)));
            }
            else if (IsList(entry.mType))
            {
                if (entry.mSubEntryList != null)
                    field.SetValue(this, TextOf(entry.mSubEntryList));
            }
            else
                HandleCustomType(entry, field);
        }
    }

    public static string[]? CreateStringArrayWithString(string? str) => Parse(str, static text => text);

    public static int[]? CreateIntArrayWithString(string? str) => Parse(str, ToInt);

    public static float[]? CreateFloatArrayWithString(string? str) => Parse(str, static text => (float)ToDouble(text));

    public static double[]? CreateDoubleArrayWithString(string? str) => Parse(str, ToDouble);

    public static T[]? CreateClassArrayWithString<T>(string? str) where T : ProtoOverride, new() => Parse(str, static text =>
    {
        var made = new T();
        made.Override("<" + text);
        return made;
    });

    /// <summary>An empty piece gives a pair without a key.</summary>
    public static KeyValuePair<string, int>[]? CreatePairArray(string? str) => Parse(str, static text =>
    {
        if (text.Length == 0)
            return default;
        var (key, value) = SplitPair(text);
        return KeyValuePair.Create(key, ToInt(value));
    });

    public static Dictionary<string, int> CreateIntDic(string? str) => CreateDic(str, static key => key, ToInt);

    public static Dictionary<string, string> CreateStringDic(string? str) => CreateDic(str, static key => key, static value => value);

    public static Dictionary<string, byte[]> CreateDic_String_Bytes(string? str) => CreateDic(str, static key => key.Replace('*', ','), static value => Zip.Compress(Encoding.UTF8.GetBytes(value)));

    /// <summary>By name in any case, or by number.</summary>
    public static T CreateEnum<T>(string str) where T : struct, Enum => Enum.Parse<T>(str, true);

    /// <summary>Takes what has no common text form: choices, expressions and what stands in a record.</summary>
    protected virtual void HandleCustomType(ProtoMemberEntry entry, FieldInfo fInfo)
    {
        if (entry.mValue != null)
            fInfo.SetValue(this, entry.mValue);
    }

    private static bool IsList(Type type) => type.IsArray
        ? ProtoMemberEntry.IsSimpleType(type.GetElementType()!) || type == typeof(KeyValuePair<string, int>[])
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);

    private static string TextOf(List<ProtoMemberEntry> parts) => string.Concat(parts.Where(part => part.mKeyRef == null).Select(part =>
        part.mValueRef == null ? Text($"<{part.mValue}>") : Text($"<{part.mValue},{part.mValueRef.mValue}>")));

    private static string Text(FormattableString text) => FormattableString.Invariant(text);

    /// <summary>What lies before each closing mark, without the opening one; null without a closing mark.</summary>
    private static T[]? Parse<T>(string? str, Converter<string, T> convert)
    {
        var pieces = (str ?? "").Split('>');
        return pieces.Length < 2 ? null : Array.ConvertAll(pieces[..^1], piece => piece.Trim() is { Length: > 0 } text ? convert(text[1..]) : convert(""));
    }

    private static Dictionary<string, T> CreateDic<T>(string? str, Func<string, string> readKey, Func<string, T> readValue)
    {
        var made = new Dictionary<string, T>();
        foreach (var piece in CreateStringArrayWithString(str) ?? [])
        {
            if (piece.Length == 0)
                continue;
            var (key, value) = SplitPair(piece);
            made.Add(readKey(key), readValue(value));
        }
        return made;
    }

    private static (string Key, string Value) SplitPair(string text)
    {
        var comma = text.IndexOf(',');
        return comma < 0 ? throw new ArgumentException($"'{text}' is no pair") : (text[..comma], text[(comma + 1)..]);
    }

    private static int ToInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static double ToDouble(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
