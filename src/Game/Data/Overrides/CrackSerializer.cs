using System.Text;

namespace Shopvane;

/// <summary>Takes a record apart into named values, for tools that export and override them.</summary>
public static class CrackSerializer
{
    /// <summary>
    /// The members of a record or of what stands in one, each with its parts: properties, then fields, among them the id.
    /// Null for what the data file doesn't hold.
    /// </summary>
    public static List<ProtoMemberEntry>? Proto2MemberEntryList(object record, ProtoMemberEntry? parent = null)
    {
        var type = RecordClass.Of(record.GetType());
        LogUtil.log("Start processing class: {0}", type.Type.Name);
        if (type.Members.Length == 0)
        {
            LogUtil.log("Unsupported class: {0}", type.Type.Name);
            return null;
        }
        var entries = new List<ProtoMemberEntry>();
        foreach (var member in type.Members)
        {
            var entry = new ProtoMemberEntry(member.Name, member.Type, member.Get(record), parent);
            AddParts(entry, member.Kind);
            entries.Add(entry);
        }
        if (record is ProtoData { id: var id })
            entries.Add(new ProtoMemberEntry("id", typeof(string), id, parent));
        LogUtil.log("End processing class: {0}", type.Type.Name);
        return entries;
    }

    /// <summary>Packed texts of the data as they read.</summary>
    internal static string getZlibDeCompressString(byte[] value) => Encoding.UTF8.GetString(Zip.Decompress(value));

    private static void AddParts(ProtoMemberEntry entry, MemberKind kind)
    {
        switch (entry.mValue)
        {
            case Dictionary<string, byte[]> packed:
                // A comma would end the key in the text form.
                AddPairs(entry, packed.Select(p => (p.Key.Replace(',', '*'), getZlibDeCompressString(p.Value))));
                break;
            case Dictionary<string, int> counts:
                AddPairs(entry, counts.Select(p => (p.Key, p.Value)));
                break;
            case Dictionary<string, string> texts:
                AddPairs(entry, texts.Select(p => (p.Key, p.Value)));
                break;
            case KeyValuePair<string, int>[] { Length: > 0 } pairs:
                AddPairs(entry, pairs.Select(p => (p.Key, p.Value)));
                break;
            case Array { Length: > 0 } elements when kind != MemberKind.Bytes:
                AddElements(entry, elements, kind == MemberKind.Records);
                break;
        }
    }

    private static void AddElements(ProtoMemberEntry entry, Array elements, bool areRecords)
    {
        entry.mSubEntryList = [];
        for (var i = 0; i < elements.Length; i++)
        {
            var element = elements.GetValue(i);
            var part = new ProtoMemberEntry($"{entry.mName}[{i}]", entry.mType.GetElementType()!, element, entry);
            if (areRecords && element != null)
                part.mSubEntryList = Proto2MemberEntryList(element, part);
            entry.mSubEntryList.Add(part);
        }
    }

    private static void AddPairs<T>(ProtoMemberEntry entry, IEnumerable<(string Key, T Value)> pairs)
    {
        entry.mSubEntryList = [];
        foreach (var (i, (key, value)) in pairs.Index())
        {
            var keyPart = new ProtoMemberEntry($"{entry.mName}[{i}]_Key", typeof(string), key, entry);
            var valuePart = new ProtoMemberEntry($"{entry.mName}[{i}]_Value", typeof(T), value, entry);
            ProtoMemberEntry.MakePairEntry(keyPart, valuePart);
            entry.mSubEntryList.AddRange([keyPart, valuePart]);
        }
    }
}
