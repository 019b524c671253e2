using System.Text;

namespace Shopvane.Engine;

/// <summary>Reads and writes JSON in exactly the form that saved games and servers expect.</summary>
public static class Json
{
    /// <summary>
    /// Reads one value and ignores what follows. Whole numbers become long, others double. Invalid
    /// JSON becomes null, and so does a tree deeper than any that the game writes.
    /// </summary>
    public static object? Read(string? text) => text is null ? null : new JsonReader(text).Read();

    /// <summary>The object in a text, or null when it holds something else.</summary>
    public static OrderedMap? ReadMap(string? text) => Read(text) as OrderedMap;

    /// <summary>The object in a file; an empty one if the file doesn't exist or holds something else.</summary>
    public static OrderedMap ReadFile(string file) => File.Exists(file) ? ReadMap(File.ReadAllText(file)) ?? [] : [];

    /// <summary>Writes compact JSON, with everything but plain ASCII escaped.</summary>
    public static string Write(object? value)
    {
        var writer = new JsonWriter(value, new StringBuilder());
        while (writer.Step()) { }
        return writer.Builder.ToString();
    }
}
