using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>Makes values again from their texts. What ends without a closing mark is dropped; no closing mark at all gives no list.</summary>
public abstract partial class ProtoOverride
{
    /// <summary>The pieces of a list, each with its opening mark.</summary>
    public static string[]? getArrVar(string? str)
    {
        var pieces = (str ?? "").Split('>');
        return pieces.Length < 2 ? null : Array.ConvertAll(pieces[..^1], static piece => piece.Trim());
    }

    public static string[]? CreateStringArrayWithString(string? str) => CreateArray(str, static text => text);

    public static int[]? CreateIntArrayWithString(string? str) => CreateArray(str, static text => (int)GetValue(typeof(int), text));

    public static float[]? CreateFloatArrayWithString(string? str) => CreateArray(str, static text => (float)(double)GetValue(typeof(double), text));

    public static double[]? CreateDoubleArrayWithString(string? str) => CreateArray(str, static text => (double)GetValue(typeof(double), text));

    public static T[]? CreateClassArrayWithString<T>(string? str) where T : ProtoOverride, new() => getArrVar(str) is not { } pieces ? null : Array.ConvertAll(pieces, static piece =>
    {
        var made = new T();
        made.Override(piece);
        return made;
    });

    /// <summary>An empty piece gives a pair without a key.</summary>
    public static KeyValuePair<string, int>[]? CreatePairArray(string? str) => CreateArray(str, static text =>
    {
        if (text.Length == 0)
            return default;
        var (key, value) = SplitPair(text);
        return KeyValuePair.Create(key, (int)GetValue(typeof(int), value));
    });

    public static Dictionary<TKey, TValue> CreateDic<TKey, TValue>(string? str) where TKey : notnull =>
        CreateDic(str, static key => (TKey)GetValue(typeof(TKey), key), static value => (TValue)GetValue(typeof(TValue), value));

    public static Dictionary<string, byte[]> CreateDic_String_Bytes(string? str) =>
        CreateDic(str, static key => key.Replace('*', ','), getZlibCompressBytes);

    /// <summary>By name in any case, or by number.</summary>
    public static T CreateEnum<T>(string str) where T : struct, Enum => Enum.Parse<T>(str, true);

    /// <summary>A number of the type; for any other type the text itself.</summary>
    public static object GetValue(Type type, string str) => Type.GetTypeCode(type) switch
    {
        TypeCode.Int32 => int.Parse(str, CultureInfo.InvariantCulture),
        TypeCode.Byte => byte.Parse(str, CultureInfo.InvariantCulture),
        TypeCode.Single => float.Parse(str, CultureInfo.InvariantCulture),
        TypeCode.Double => double.Parse(str, CultureInfo.InvariantCulture),
        _ => str,
    };

    /// <summary>A text as the data holds it.</summary>
    internal static byte[] getZlibCompressBytes(string value) => Zip.Compress(Encoding.UTF8.GetBytes(value));

    private static T[]? CreateArray<T>(string? str, Converter<string, T> convert) =>
        getArrVar(str) is { } pieces ? Array.ConvertAll(pieces, piece => convert(piece.Length > 0 ? piece[1..] : "")) : null;

    private static Dictionary<TKey, TValue> CreateDic<TKey, TValue>(string? str, Func<string, TKey> readKey, Func<string, TValue> readValue) where TKey : notnull
    {
        var made = new Dictionary<TKey, TValue>();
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
}
