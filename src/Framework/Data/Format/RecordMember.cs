using System.Reflection;

namespace Shopvane;

/// <summary>One member of a record class as the data file stores it. What only tools need is looked up on demand, to keep the start of the game fast.</summary>
public sealed class RecordMember
{
    private readonly MemberInfo source;
    private readonly FieldInfo field;

    internal RecordMember(MemberInfo member, int number)
    {
        // Records only have auto-properties, and their fields are far quicker to set.
        field = member as FieldInfo
            ?? member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
            ?? throw new InvalidOperationException($"{member.DeclaringType.Name}.{member.Name} is no plain property");
        source = member;
        Name = member.Name;
        Number = number;
        Type = field.FieldType;
        Kind = KindOf(Type);
        var nested = Kind == MemberKind.Records ? Type.GetElementType() : Kind == MemberKind.Record ? Type : null;
        Nested = nested == null ? null : RecordClass.Of(nested);
    }

    public string Name { get; }

    /// <summary>The name of the member in the designers' files.</summary>
    public string Column => source.GetCustomAttribute<SpreadsheetColumnName>()?.Name ?? Name;

    public int Number { get; }

    public Type Type { get; }

    public MemberKind Kind { get; }

    /// <summary>The classes whose records the text may name.</summary>
    public Type[] Refers => source.GetCustomAttribute<RefersTo>()?.Types ?? [];

    public bool IsRequired => source.IsDefined(typeof(RequiredDataAttribute));

    /// <summary>The rule that its values must follow, if there is one.</summary>
    public ProtoValidate? Rule => source.GetCustomAttribute<ProtoValidate>();

    /// <summary>The class of the record, or of the records in the list.</summary>
    public RecordClass? Nested { get; }

    /// <summary>Whether it is written once for each element, one right after the other.</summary>
    public bool IsRepeated => Kind >= MemberKind.Texts;

    public object? Get(object record) => field.GetValue(record);

    public void Set(object record, object? value) => field.SetValue(record, value);

    public override string ToString() => $"{field.DeclaringType!.Name}.{Name}";

    private static MemberKind KindOf(Type type)
    {
        if (type.IsEnum)
            return MemberKind.Enum;
        if (type == typeof(string))
            return MemberKind.Text;
        if (type == typeof(int))
            return MemberKind.Int;
        if (type == typeof(long))
            return MemberKind.Long;
        if (type == typeof(bool))
            return MemberKind.Bool;
        if (type == typeof(float))
            return MemberKind.Float;
        if (type == typeof(byte[]))
            return MemberKind.Bytes;
        if (type == typeof(string[]))
            return MemberKind.Texts;
        if (type == typeof(int[]))
            return MemberKind.Ints;
        if (type == typeof(KeyValuePair<string, int>[]))
            return MemberKind.Pairs;
        if (type == typeof(Dictionary<string, int>))
            return MemberKind.IntMap;
        if (type == typeof(Dictionary<string, string>))
            return MemberKind.TextMap;
        if (type == typeof(Dictionary<string, byte[]>))
            return MemberKind.BytesMap;
        return type.IsArray ? MemberKind.Records : MemberKind.Record;
    }
}
