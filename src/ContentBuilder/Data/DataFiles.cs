using System.Reflection;
using System.Xml;
using System.Xml.Linq;

using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Makes the game data files from the designers' texts: content/data for the main file, a folder Event001 … in it
/// for the data of each event.
/// </summary>
internal static class DataFiles
{
    private const string Folder = "data";
    private const string Dialogs = "Dialogs:";

    /// <param name="texts">The keys of all texts; null if they could not be read.</param>
    /// <returns>All records, by their ids.</returns>
    public static IReadOnlyDictionary<string, ProtoData> Run(string source, OutputFolder output, HashSet<string>? texts, Problems problems)
    {
        var known = new Dictionary<string, ProtoData>();
        var root = Path.Combine(source, Folder);
        if (!Directory.Exists(root))
            return known;
        var references = new List<RecordReference>();
        foreach (var group in TextsOf(root).GroupBy(file => DataFileOf(root, file)).OrderBy(g => g.Key != "ProtoDB").ThenBy(g => g.Key, StringComparer.Ordinal))
        {
            var records = new OrderedDictionary<string, ProtoData>();
            var maps = new List<MapPlaces>();
            foreach (var file in group)
                Read(file, records, references, maps, problems);
            foreach (var (id, record) in records)
                known[id] = record;
            foreach (var map in maps)
                map.Pack(known, problems);
            foreach (var lists in records.Values.OfType<ProtoUIManagerData>())
                DialogLists.Fill(lists, source);
            using var stream = File.Create(output.Keep($"ProtoDB/{group.Key}.bytes"));
            ExportBinSerializerController.WriterProtoDatabase(records, stream);
        }
        var windows = known.Values.OfType<ProtoUIManagerData>().SelectMany(static lists => lists.dialogPrefabs ?? []);
        var dialogs = texts?.Where(static key => key.StartsWith(Dialogs, StringComparison.Ordinal));
        var assets = new Dictionary<Type, HashSet<string>?>
        {
            [typeof(AtlasSprite)] = output.PictureNames(),
            [typeof(SceneObject)] = output.NamesIn("templates"),
            [typeof(SoundClip)] = output.NamesIn("sounds"),
            [typeof(WQDialog)] = [.. windows.Select(static path => path[(path.LastIndexOf('/') + 1)..])],
            [typeof(Label)] = dialogs?.Select(static key => key[Dialogs.Length..]).ToHashSet(),
            [typeof(WQProtoAction)] = [.. ProtoActionHelper.GetActionTypes().Select(static action => action.Name)],
        };
        foreach (var reference in references)
            reference.Check(known, assets, problems);
        return known;
    }

    private static IEnumerable<string> TextsOf(string root) =>
        Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    private static string DataFileOf(string root, string file)
    {
        var folder = Path.GetRelativePath(root, file).Split(Path.DirectorySeparatorChar)[0];
        return folder.StartsWith("Event", StringComparison.Ordinal) && !folder.EndsWith(".xml", StringComparison.Ordinal) ? folder : "ProtoDB";
    }

    private static void Read(
        string file, OrderedDictionary<string, ProtoData> records, List<RecordReference> references, List<MapPlaces> maps, Problems problems)
    {
        XElement root;
        try
        {
            using var reader = XmlReader.Create(file, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            problems.Add(file, e.LineNumber, "CB006", e.Message);
            return;
        }
        var text = new RecordText(file, references, maps, problems);
        foreach (var element in root.Elements())
        {
            if (text.ReadRecord(element) is not { } record)
                continue;
            if (!records.TryAdd(record.id, record))
                text.Complain(element, $"There is already a record '{record.id}'");
        }
    }
}
