using System.Globalization;

namespace Shopvane;

/// <summary>
/// Sets single values of loaded records. A path is made of the numbers of the data file, from the record's class inwards: 218.7.0.1
/// is the amount of a building's first upgrade cost, 218.7.0.0 its currency. Lists keep their length.
/// </summary>
public static class WQProtoSerializer2Overrides
{
    /// <summary>Records that no experiment can change. The price of land in gems can't be changed, either.</summary>
    private static readonly Type[] Fixed = [typeof(ProtoMapZone), typeof(ProtoUIManagerData), typeof(ProtoFirstProduction)];

    /// <summary>Does nothing when the record is of another class, has no such member, or can't be changed by experiments.</summary>
    /// <param name="val">The new value. Texts are converted, but enums and the numbers in lists and tables only take an int.</param>
    /// <exception cref="FormatException">The path or the value doesn't fit.</exception>
    public static void OverrideValue(ProtoData pd, string field, object val)
    {
        if (RecordClass.OfTag(SplitField(field, out var rest)) is { } type && type.Type.IsInstanceOfType(pd) && !Fixed.Contains(type.Type))
            OverrideValue(pd, type, rest, val);
    }

    public static int SplitField(string field, out string rest) =>
        int.Parse(SplitFieldString(field, out rest), NumberStyles.None, CultureInfo.InvariantCulture);

    public static string SplitFieldString(string field, out string rest)
    {
        var dot = field.IndexOf('.');
        rest = dot < 0 ? "" : field[(dot + 1)..];
        return dot < 0 ? field : field[..dot];
    }

    private static void OverrideValue(object record, RecordClass type, string field, object val)
    {
        var number = SplitField(field, out var rest);
        if (type.Replacement(number) is { } kind && kind.Type.IsInstanceOfType(record))
            OverrideValue(record, kind, rest, val);
        else if (type.Find(number) is { } member && member.Name != nameof(ProtoLandExpansion.keyCost))
            OverrideMember(record, member, rest, val);
    }

    private static void OverrideMember(object record, RecordMember member, string path, object val)
    {
        switch (member.Kind, member.Get(record))
        {
            case (MemberKind.Text or MemberKind.Int or MemberKind.Long or MemberKind.Float or MemberKind.Bool, _):
                member.Set(record, Convert(member.Type, val));
                break;
            case (MemberKind.Enum, _) when val is int:
                member.Set(record, Enum.ToObject(member.Type, val));
                break;
            case (_, KeyValuePair<string, int>[] pairs):
                ref var pair = ref pairs[Index(pairs, ref path)];
                pair = path == "0" ? new((string)Convert(typeof(string), val), pair.Value) : new(pair.Key, (int)Convert(typeof(int), val));
                break;
            case (_, string[] texts):
                texts[Index(texts, ref path)] = (string)Convert(typeof(string), val);
                break;
            case (_, int[] numbers) when val is int value:
                numbers[Index(numbers, ref path)] = value;
                break;
            case (_, Dictionary<string, int> map) when val is int value:
                map[SplitFieldString(path, out _)] = value;
                break;
            case (MemberKind.Records, object[] records):
                var element = records[Index(records, ref path)];
                OverrideValue(element, member.Nested!, path, val);
                break;
        }
    }

    private static int Index(Array list, ref string path)
    {
        var i = SplitField(path, out path);
        return i < list.Length ? i : throw new FormatException($"There is no element {i}");
    }

    private static object Convert(Type type, object val)
    {
        var text = System.Convert.ToString(val, CultureInfo.InvariantCulture)!;
        return ValueText.TryParse(type, text, out var value) ? value! : throw new FormatException($"'{text}' is no {type.Name}");
    }
}
