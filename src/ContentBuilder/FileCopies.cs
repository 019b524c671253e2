using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace Shopvane.ContentBuilder;

/// <summary>Copies everything that the game reads unchanged, and checks that it can be read at all.</summary>
internal static class FileCopies
{
    private static readonly string[] Folders = ["templates", "scenes", "clips", "config", "text", "sounds", "fonts", "art", "Bundles"];

    public static void Run(string source, OutputFolder output, Problems problems)
    {
        foreach (var folder in Folders)
        {
            var from = Path.Combine(source, folder);
            if (!Directory.Exists(from))
                continue;
            foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
            {
                if (!IsContent(folder, Path.GetExtension(file)) || LanguageTable.IsPart(file))
                    continue;
                Check(file, problems);
                Copy(file, output.Keep(Path.GetRelativePath(source, file)));
            }
        }
        CopySecondNames(Path.Combine(source, "sounds"), output, problems);
    }

    private static void Copy(string from, string to)
    {
        var (fresh, old) = (new FileInfo(from), new FileInfo(to));
        if (old.Exists && old.Length == fresh.Length && old.LastWriteTimeUtc == fresh.LastWriteTimeUtc)
            return;
        fresh.CopyTo(to, overwrite: true);
        File.SetLastWriteTimeUtc(to, fresh.LastWriteTimeUtc);
    }

    private static void CopySecondNames(string sounds, OutputFolder output, Problems problems)
    {
        var names = Path.Combine(sounds, "names.xml");
        if (!File.Exists(names))
            return;
        foreach (var sound in XDocument.Load(names, LoadOptions.SetLineInfo).Root!.Elements())
        {
            var file = Path.Combine(sounds, (string?)sound.Attribute("file") + ".ogg");
            if (File.Exists(file))
                Copy(file, output.Keep($"sounds/{(string?)sound.Attribute("name")}.ogg"));
            else
                problems.Add(names, sound, "CB011", $"there is no sound {(string?)sound.Attribute("file")}");
        }
    }

    private static bool IsContent(string folder, string ending) => folder switch
    {
        // Others' pictures may only be passed on together with their licence.
        "art" => ending is ".json" or ".txt",
        "sounds" => ending == ".ogg",
        _ => ending is not (".md" or ".py"),
    };

    private static void Check(string file, Problems problems)
    {
        try
        {
            switch (Path.GetExtension(file))
            {
                case ".xml":
                    using (var reader = XmlReader.Create(file, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit }))
                        while (reader.Read()) { }
                    break;
                case ".json":
                    using (JsonDocument.Parse(File.ReadAllBytes(file))) { }
                    break;
                case ".ogg" when !IsWholeSound(File.ReadAllBytes(file)):
                    problems.Add(file, 1, "CB011", "this is no OGG sound, or only a part of one");
                    break;
            }
        }
        catch (XmlException e)
        {
            problems.Add(file, e.LineNumber, "CB006", e.Message);
        }
        catch (JsonException e)
        {
            problems.Add(file, (int)(e.LineNumber ?? 0) + 1, "CB006", e.Message);
        }
    }

    /// <summary>Whether page follows page up to the end of the file, and the last one is marked as the last.</summary>
    private static bool IsWholeSound(ReadOnlySpan<byte> rest)
    {
        const int header = 27, kind = 5, isLast = 4;
        var ends = false;
        while (rest.Length >= header && rest.StartsWith("OggS"u8))
        {
            ends = (rest[kind] & isLast) != 0;
            int parts = rest[header - 1], length = header + parts;
            if (rest.Length < length)
                return false;
            foreach (var part in rest.Slice(header, parts))
                length += part;
            if (rest.Length < length)
                return false;
            rest = rest[length..];
        }
        return ends && rest.IsEmpty;
    }
}
