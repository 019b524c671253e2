using System.Reflection;

namespace Shopvane;

/// <summary>
/// The values of one record as plain values and texts, for editing outside the game. Lists read "&lt;a&gt;&lt;b&gt;", pairs and maps
/// "&lt;key,value&gt;&lt;key,value&gt;". Nothing is escaped.
/// </summary>
public abstract partial class ProtoOverride
{
    /// <summary>Writes the values into the record of the same id.</summary>
    public abstract void Override();

    /// <summary>Reads the values of something that stands in a record from one piece of a list.</summary>
    public virtual void Override(string str) { }

    public static TOverride Create<TOverride>(List<ProtoMemberEntry>? entryList) where TOverride : ProtoOverride, new()
    {
        var made = new TOverride();
        made.InitWithEntryList(entryList ?? []);
        return made;
    }

    /// <summary>One for each record, in their order.</summary>
    public static List<TOverride> CreateList<TRecord, TOverride>(IReadOnlyDictionary<string, TRecord> records)
        where TRecord : ProtoData where TOverride : ProtoOverride, new() =>
        [.. records.Values.Select(record => Create<TOverride>(CrackSerializer.Proto2MemberEntryList(record)))];

    /// <summary>Fills the fields that are named like the entries. What is empty leaves its field as it was made.</summary>
    public void InitWithEntryList(List<ProtoMemberEntry> entryList)
    {
        foreach (var entry in entryList)
        {
            if (GetType().GetField(entry.mName) is not { } field)
                continue;
            if (ProtoMemberEntry.IsSimpleType(entry.mType))
                field.SetValue(this, entry.mValue);
            else if (entry.mValue is byte[] bytes)
                field.SetValue(this, bytes.Length > 0 ? CrackSerializer.getZlibDeCompressString(bytes) : field.GetValue(this));
            else if (IsList(entry.mType) && entry.mSubEntryList != null)
                field.SetValue(this, TextOf(entry.mSubEntryList));
            else
                HandleCustomType(entry, field);
        }
    }

    /// <summary>Takes what has no common text form: choices, expressions and what stands in a record.</summary>
    protected virtual void HandleCustomType(ProtoMemberEntry entry, FieldInfo fInfo)
    {
        if (entry.mValue is not (null or ICollection { Count: 0 }))
            fInfo.SetValue(this, entry.mValue);
    }

    private static bool IsList(Type type) => type.IsArray
        ? ProtoMemberEntry.IsSimpleType(type.GetElementType()!) || type == typeof(KeyValuePair<string, int>[])
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);

    private static string TextOf(List<ProtoMemberEntry> parts) => string.Concat(parts.Where(part => part.mKeyRef == null).Select(part =>
        part.mValueRef == null ? Text($"<{part.mValue}>") : Text($"<{part.mValue},{part.mValueRef.mValue}>")));

    private static string Text(FormattableString text) => FormattableString.Invariant(text);
}
