using System.Xml;
using System.Xml.Linq;

using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Fills the UI manager's lists, so that a new dialog can be opened as soon as its template exists. An entry "folder/*" becomes the
/// templates of that folder, and a component class that only one of them has on its root leads to that template.
/// </summary>
internal static class DialogLists
{
    public static void Fill(ProtoUIManagerData record, string source)
    {
        var root = Path.Combine(source, "templates");
        var paths = new List<string>();
        var classes = new List<(string Class, string Path)>();
        foreach (var entry in record.dialogPrefabs ?? [])
        {
            if (!entry.EndsWith("/*", StringComparison.Ordinal))
            {
                paths.Add(entry);
                continue;
            }
            var folder = Path.Combine(root, entry[..^2]);
            if (!Directory.Exists(folder))
                continue;
            foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                var path = Path.GetRelativePath(root, file)[..^".xml".Length].Replace('\\', '/');
                paths.Add(path);
                classes.AddRange(ComponentsOf(file).Select(name => (name, path)));
            }
        }
        record.dialogPrefabs = [.. paths];
        var known = record.prefabNameFromComponentType ??= [];
        foreach (var found in classes.GroupBy(c => c.Class).Where(c => c.Count() == 1))
            known.TryAdd(found.Key, found.First().Path);
    }

    private static IEnumerable<string> ComponentsOf(string file)
    {
        try
        {
            return XElement.Load(file).Elements().Select(e => e.Name.LocalName).Where(IsComponent).Distinct().ToList();
        }
        catch (XmlException)
        {
            // The file's own check reports it.
            return [];
        }
    }

    private static bool IsComponent(string name) =>
        TypeRegistry.Component(name) is { } type && type.Assembly != typeof(Component).Assembly;
}
