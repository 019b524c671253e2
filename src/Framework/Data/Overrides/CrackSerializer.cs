using System.Xml.Linq;

namespace Shopvane;

/// <summary>
/// Writes all records of a class into a file that designers can edit, and applies such files to the loaded records. The game's own data files stay as
/// they are. Developers do both from the console; with their tools switched on, the game also applies all files as it starts.
/// </summary>
public static class CrackSerializer
{
    private const string Ending = "Override";

    private static readonly XNamespace Schema = "http://www.w3.org/2001/XMLSchema-instance";

    public static string Folder => Path.Combine(Paths.Data, "ExportData");

    /// <summary>Writes the file and returns its path.</summary>
    public static string ExportByClassName(string typename)
    {
        var type = Class(typename);
        var name = type.Type.Name + Ending;
        var records = WQProtoDatabase.All<ProtoData>().Where(type.Type.IsInstanceOfType);
        var file = Path.Combine(Directory.CreateDirectory(Folder).FullName, name + ".xml");
        new XDocument(new XElement("ArrayOf" + name, new XAttribute(XNamespace.Xmlns + "xsi", Schema), records.Select(record =>
            new XElement(name, new XElement("id", record.id), type.Members.Select(member => Write(member, member.Get(record))))))).Save(file);
        return file;
    }

    /// <summary>Applies the file and returns how many records were changed or added. If it has a mistake, nothing is changed.</summary>
    /// <exception cref="FormatException">The file has a mistake; the message says where.</exception>
    public static int OverrideByClassName(string typename)
    {
        var type = Class(typename);
        var datas = WQProtoDatabase.datas!;
        var changed = XDocument.Load(Path.Combine(Folder, type.Type.Name + Ending + ".xml")).Root!.Elements().Select(element =>
        {
            var id = (string?)element.Element("id") ?? throw new FormatException("A record has no id");
            var record = datas.GetValueOrDefault(id) ?? (ProtoData)type.Create();
            if (!type.Type.IsInstanceOfType(record))
                throw new FormatException($"{id} is a {record.GetType().Name}");
            return (id, record, Values: type.Members.Where(member => element.Element(member.Name) != null)
                .Select(member => (Member: member, Value: Read(id, member, element.Element(member.Name)!))).ToList());
        }).ToList();
        foreach (var (id, record, values) in changed)
        {
            foreach (var (member, value) in values)
                member.Set(record, value);
            record.id = id;
            datas[id] = record;
        }
        WQProtoDatabase.ClearCache();
        return changed.Count;
    }

    /// <summary>Applies every file in the folder.</summary>
    public static void GameRunCallOverride()
    {
        if (!Directory.Exists(Folder))
            return;
        foreach (var file in Directory.GetFiles(Folder, $"*{Ending}.xml"))
        {
            try
            {
                var name = Path.GetFileNameWithoutExtension(file)[..^Ending.Length];
                Log.Info($"{OverrideByClassName(name)} records of {name} were taken from {file}");
            }
            catch (Exception e) when (e is FormatException or ArgumentException or InvalidOperationException or KeyNotFoundException or IOException
                or System.Xml.XmlException)
            {
                Log.Error($"{file} is left out: {e.Message}");
            }
        }
    }

    private static RecordClass Class(string name) =>
        RecordClass.Records.FirstOrDefault(type => type.Type.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new KeyNotFoundException($"There is no record class {name}");

    private static XElement Write(RecordMember member, object? value) =>
        new(member.Name, value is null ? new XAttribute(Schema + "nil", true) : value as string ?? MemberText.Write(value));

    private static object? Read(string id, RecordMember member, XElement element)
    {
        if ((bool?)element.Attribute(Schema + "nil") == true)
            return null;
        try
        {
            return member.Kind == MemberKind.Text ? element.Value : MemberText.Read(member, element.Value);
        }
        catch (FormatException e)
        {
            throw new FormatException($"{id}, {member.Name}: {e.Message}");
        }
    }
}
