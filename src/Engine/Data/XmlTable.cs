using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Shopvane.Engine;

/// <summary>A file of design tables: elements below a few named levels, their values as attributes.</summary>
public sealed class XmlTable
{
    private readonly XDocument document;
    private readonly string file;

    /// <param name="text">The file's contents.</param>
    /// <param name="file">The file's name, for error messages.</param>
    public XmlTable(string text, string file)
    {
        this.file = file;
        try
        {
            document = XDocument.Parse(text, LoadOptions.SetLineInfo);
        }
        catch (XmlException e)
        {
            throw new InvalidDataException($"{file}({e.LineNumber}): {e.Message}", e);
        }
    }

    public XmlTable(TextAsset file) : this(file.Text, file.AssetPath) { }

    /// <summary>
    /// The elements at a path. Each name but the last is followed by an index among its namesakes:
    /// "Levels>0>Level" gives every Level inside the first Levels. Empty when the path leads nowhere.
    /// </summary>
    public List<XMLNode> Select(string path)
    {
        var steps = path.Split('>');
        XContainer? at = document;
        for (var i = 0; i + 1 < steps.Length && at is not null; i += 2)
            at = at.Elements(steps[i]).ElementAtOrDefault(int.Parse(steps[i + 1], CultureInfo.InvariantCulture));
        return at is null ? [] : [.. at.Elements(steps[^1]).Select(e => new XMLNode(e, file))];
    }

    /// <summary>Like <see cref="Select"/>, but an error when there are no records.</summary>
    public List<XMLNode> Records(string path)
    {
        var found = Select(path);
        return found.Count > 0 ? found : throw new InvalidDataException($"{file}(1): no record at {path}");
    }

    /// <summary>The elements at a path, each turned into an object by <see cref="XMLNode.Row"/>.</summary>
    public IEnumerable<T> Rows<T>(string path) where T : class, new() => Select(path).Select(static row => row.Row<T>());

    /// <summary>Like <see cref="Rows{T}"/>, but an error when there are no records.</summary>
    public IEnumerable<T> Records<T>(string path) where T : class, new() => Records(path).Select(static row => row.Row<T>());
}
