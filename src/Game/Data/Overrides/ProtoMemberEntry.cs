namespace Shopvane;

/// <summary>One named value of a record, or of a part of one.</summary>
public sealed class ProtoMemberEntry(string mName, Type mType, object? mValue, ProtoMemberEntry? mParent)
{
    /// <summary>Parts carry their place: "tasks[0]", "drops[0]_Key".</summary>
    public string mName { get; } = mName;

    public Type mType { get; } = mType;

    public object? mValue { get; } = mValue;

    /// <summary>Whose part it is; null for the members of a record.</summary>
    public ProtoMemberEntry? mParent { get; } = mParent;

    /// <summary>The other half of a pair, on its value.</summary>
    public ProtoMemberEntry? mKeyRef { get; private set; }

    /// <summary>The other half of a pair, on its key.</summary>
    public ProtoMemberEntry? mValueRef { get; private set; }

    public List<ProtoMemberEntry>? mSubEntryList { get; internal set; }

    public static bool IsSimpleType(Type type) =>
        type == typeof(string) || type == typeof(int) || type == typeof(long) || type == typeof(float) || type == typeof(double)
        || type == typeof(bool) || type == typeof(byte);

    public static void MakePairEntry(ProtoMemberEntry key, ProtoMemberEntry value) => (key.mValueRef, value.mKeyRef) = (value, key);
}
