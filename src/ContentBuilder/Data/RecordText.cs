using System.Xml;
using System.Xml.Linq;

using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Reads records from XML: an element for each record, named by its class, with an attribute for each plain member.
/// Lists are "a, b", costs and other counted items "coin 10, wheat 2", expressions as one writes them: level() > 3.
/// Records within records and the entries of other maps are child elements named by the member, one for each.
/// <c>like="id"</c> takes everything that isn't given from a record further up.
/// </summary>
internal sealed class RecordText(string file, List<RecordReference> references, List<MapPlaces> maps, Problems problems)
{
    private const StringSplitOptions Trimmed = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    private static readonly Dictionary<string, RecordClass> Classes = RecordClass.Records.ToDictionary(type => type.Type.Name);

    private readonly Dictionary<string, ProtoData> done = [];

    public ProtoData? ReadRecord(XElement element)
    {
        if (!Classes.TryGetValue(element.Name.LocalName, out var type))
        {
            Complain(element, $"There is no record class {element.Name.LocalName}");
            return null;
        }
        if ((string?)element.Attribute("id") is not { Length: > 0 } id)
        {
            Complain(element, "A record needs an id");
            return null;
        }
        var record = (ProtoData)type.Create();
        record.id = id;
        if (element.Attribute("like") is { } like)
            TakeOver(like, type, record);
        Read(element, type, record, ["id", "like"]);
        done[id] = record;
        return record;
    }

    public void Complain(XObject place, string text) => problems.Add(file, place, "CB020", text);

    private void TakeOver(XAttribute like, RecordClass type, ProtoData record)
    {
        if (done.GetValueOrDefault(like.Value) is not { } original || original.GetType() != type.Type)
            Complain(like, $"There is no {type.Type.Name} '{like.Value}' above");
        else
            foreach (var member in type.Members)
                member.Set(record, member.Get(original));
    }

    private object Read(XElement element, RecordClass type, object record, params ReadOnlySpan<string> others)
    {
        foreach (var attribute in element.Attributes())
        {
            if (others.Contains(attribute.Name.LocalName))
                continue;
            if (Find(attribute, type, attribute.Name.LocalName) is not { } member || Parse(attribute, member, attribute.Value) is not { } value)
                continue;
            if (member.Rule?.Eval(value) == false)
                Complain(attribute, $"{member.Name} can't be {value}");
            member.Set(record, value);
        }
        foreach (var group in element.Elements().GroupBy(child => child.Name.LocalName))
            if (Find(group.First(), type, group.Key) is { } member)
                ReadChildren(record, member, [.. group]);
        foreach (var member in type.Members)
            if (member.IsRequired && member.Get(record) is null or "")
                Complain(element, $"{member.Name} is missing");
        return record;
    }

    private RecordMember? Find(XObject place, RecordClass type, string name)
    {
        var member = type.Find(name);
        if (member == null)
            Complain(place, $"{type.Type.Name} has no member {name}");
        return member;
    }

    private void ReadChildren(object record, RecordMember member, XElement[] children)
    {
        switch (member.Kind)
        {
            case MemberKind.Record when children.Length == 1 && member.Type != typeof(ProtoExpression):
                member.Set(record, Read(children[0], member.Nested!, member.Nested!.Create()));
                break;
            case MemberKind.Records:
                var list = Array.CreateInstance(member.Nested!.Type, children.Length);
                for (var i = 0; i < children.Length; i++)
                    list.SetValue(Read(children[i], member.Nested, member.Nested.Create()), i);
                member.Set(record, list);
                break;
            case MemberKind.TextMap:
                member.Set(record, ReadMap(children, child => (string?)child.Attribute("value") ?? child.Value));
                break;
            case MemberKind.BytesMap when record is ProtoMapZone zone && children is [{ HasElements: true } places]:
                maps.Add(new MapPlaces(file, zone, places));
                break;
            case MemberKind.BytesMap:
                member.Set(record, ReadMap(children, child => MapPlaces.Deflate(child.Value.Trim())));
                break;
            default:
                Complain(children[0], $"{member.Name} is written as an attribute, once");
                break;
        }
    }

    private Dictionary<string, T> ReadMap<T>(XElement[] children, Func<XElement, T> read)
    {
        var map = new Dictionary<string, T>();
        foreach (var child in children)
            if (!map.TryAdd((string?)child.Attribute("key") ?? "", read(child)))
                Complain(child, "This key is there already");
        return map;
    }

    private object? Parse(XAttribute place, RecordMember member, string text)
    {
        switch (member.Kind)
        {
            case MemberKind.Text:
                Refer(place, member, text);
                return text;
            case MemberKind.Texts:
                var texts = text.Split(',', Trimmed);
                foreach (var one in texts)
                    Refer(place, member, one);
                return texts;
            case MemberKind.Ints:
                return Array.ConvertAll(text.Split(',', Trimmed), one => (int)(ParseValue(place, typeof(int), one) ?? 0));
            case MemberKind.Pairs:
                return ParseCounted(place, member, text).ToArray();
            case MemberKind.IntMap:
                var counts = new Dictionary<string, int>();
                foreach (var (name, count) in ParseCounted(place, member, text))
                    if (!counts.TryAdd(name, count))
                        Complain(place, $"{name} is there already");
                return counts;
            case MemberKind.Bytes:
                return MapPlaces.Deflate(text.Trim());
            case MemberKind.Record when member.Type == typeof(ProtoExpression):
                return ParseExpression(place, text);
            case MemberKind.Record or MemberKind.Records or MemberKind.TextMap or MemberKind.BytesMap:
                Complain(place, $"{member.Name} is written as child elements");
                return null;
            default:
                return ParseValue(place, member.Type, text);
        }
    }

    private object? ParseValue(XAttribute place, Type type, string text)
    {
        if (ValueText.TryParse(type, text, out var value))
            return value;
        Complain(place, $"'{text}' is no {type.Name}");
        return null;
    }

    private IEnumerable<KeyValuePair<string, int>> ParseCounted(XAttribute place, RecordMember member, string text)
    {
        foreach (var part in text.Split(',', Trimmed))
        {
            var gap = part.LastIndexOf(' ');
            var name = gap < 0 ? part : part[..gap].TrimEnd();
            Refer(place, member, name);
            yield return new(name, gap < 0 ? 1 : (int)(ParseValue(place, typeof(int), part[gap..]) ?? 0));
        }
    }

    private ProtoExpression? ParseExpression(XAttribute place, string text)
    {
        try
        {
            return new ProtoExpression { rpnStream = ExpressionText.Parse(text) };
        }
        catch (FormatException e)
        {
            Complain(place, e.Message);
            return null;
        }
    }

    private void Refer(XAttribute place, RecordMember member, string id)
    {
        if (member.Refers.Length > 0 && id.Length > 0)
            references.Add(new RecordReference(file, ((IXmlLineInfo)place).LineNumber, member, id));
    }
}
