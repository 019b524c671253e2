using System.Globalization;
using System.IO.Enumeration;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>Turns a folder of pictures into an atlas: one file with all pixels, and a list of where each picture lies in it.</summary>
/// <param name="drawn">Further pictures that aren't in any file, by name.</param>
internal sealed class PictureKit(string folder, PictureCache cache, Problems problems, IEnumerable<(string Name, string Svg)>? drawn = null)
{
    /// <summary>Raise this when the format of the files that the game reads changes.</summary>
    private const string Form = "3";

    private const float StandardDensity = 2f;

    private static readonly string[] Endings = [".svg", ".webp", ".png"];

    private readonly Dictionary<string, string> drawings = (drawn ?? []).ToDictionary(static one => one.Name, static one => one.Svg);
    private readonly string name = Path.GetFileName(folder);
    private readonly List<(XElement Element, string[] Names)> entries = [];
    private ColourChannels? channels;

    private sealed record Job(
        string Name, PictureEntry Entry, float Width, float Height, float Density,
        string Hash, Func<Picture> Draw, string File, Func<Picture>? DrawLeaves = null, Func<Picture>? DrawDryPart = null);

    private sealed record Drawn(Job Job, Picture Picture, Picture Stored, int Edge, byte[] Packed);

    public void Build(OutputFolder output)
    {
        ReadEntries();
        var files = Directory.EnumerateFiles(folder).Where(f => Endings.Contains(Path.GetExtension(f))).Order(StringComparer.Ordinal).ToList();
        var jobs = files.Concat(drawings.Keys.Select(picture => Path.Combine(folder, picture + ".svg")))
            .SelectMany(Prepare).SelectMany(WithGrey).SelectMany(WithSnow).ToList();
        var (list, pixels) = (output.Keep($"art/{name}.atlas"), output.Keep($"pixels/{name}"));
        var contents = jobs.Select(j => $"{j.Name} {j.Hash} {j.Entry}{string.Join(' ', j.Entry.OtherNames)}");
        var fingerprint = PictureCache.Hash(Encoding.UTF8.GetBytes(string.Join('\n', contents)), Form);
        if (IsUpToDate(list, pixels, fingerprint))
            return;
        var drawn = new Drawn?[jobs.Count];
        Parallel.For(0, jobs.Count, i => drawn[i] = Draw(jobs[i]));
        if (drawn.Contains(null))
            return;
        Write(list, pixels, fingerprint, drawn!);
    }

    private void ReadEntries()
    {
        var file = Path.Combine(folder, "pictures.xml");
        if (!File.Exists(file))
            return;
        try
        {
            var root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
            foreach (var element in root.Elements())
                entries.Add((element, ((string?)element.Attribute("name") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)));
            if ((string?)root.Attribute("channels") is { } rig)
                channels = ColourChannels.Read(Path.Combine(folder, rig));
            foreach (var (element, names) in entries)
                foreach (var pattern in names)
                    if (!Directory.EnumerateFiles(folder, pattern + ".*").Any())
                        problems.Add(file, ((IXmlLineInfo)element).LineNumber, "CB010", $"there is no picture {pattern}");
        }
        catch (XmlException e)
        {
            problems.Add(file, e.LineNumber, "CB006", e.Message);
        }
    }

    private PictureEntry EntryFor(string picture)
    {
        var found = entries.Where(e => e.Names.Any(n => FileSystemName.MatchesSimpleExpression(n, picture))).Select(e => e.Element).ToList();
        string? Value(string attribute) => found.Select(e => (string?)e.Attribute(attribute)).LastOrDefault(v => v != null);
        float Number(string attribute, float standard) =>
            Value(attribute) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : standard;
        return new PictureEntry(
            Number("pad", 0f),
            Number("size", 0f),
            Value("borders") ?? "0 0 0 0",
            Number("density", StandardDensity),
            Value("alone") == "true",
            channels != null && Value("channels") != "false",
            Value("grey") == "true",
            Value("snow") is "true" or "lawn",
            Value("snow") == "lawn",
            Value("also")?.Split(' ') ?? []);
    }

    private IEnumerable<Job> Prepare(string file)
    {
        var picture = Path.GetFileNameWithoutExtension(file);
        var entry = EntryFor(picture);
        var bytes = drawings.TryGetValue(picture, out var drawing) ? Encoding.UTF8.GetBytes(drawing) : File.ReadAllBytes(file);
        if (Path.GetExtension(file) != ".svg")
            return [new Job(picture, entry, 0f, 0f, entry.Density, PictureCache.Hash(bytes, "file"), () => PictureDrawing.Decode(bytes), file)];
        try
        {
            var svg = Encoding.UTF8.GetString(bytes);
            var (width, height) = PictureDrawing.Measure(svg);
            Picture DrawPart(string part) => PictureDrawing.DrawSvg(part, width, height, entry.Density);
            var parts = entry.HasChannels ? channels!.Split(picture, svg) : [(picture, svg)];
            return parts.Select(part => new Job(
                part.Name, entry, width, height, entry.Density,
                PictureCache.Hash(Encoding.UTF8.GetBytes(part.Svg), entry.Density.ToString(CultureInfo.InvariantCulture)),
                () => DrawPart(part.Svg), file, DrawLeaves(entry, part.Svg, DrawPart),
                entry.HasSnow && SnowCover.DryPartOf(part.Svg) is { } dry ? () => DrawPart(dry) : null)).ToList();
        }
        catch (XmlException e)
        {
            problems.Add(file, e.LineNumber, "CB006", e.Message);
            return [];
        }
    }

    /// <summary>Draws only the leaves or the grass of a picture, which get frost and snow of their own; null when there are none.</summary>
    private static Func<Picture>? DrawLeaves(PictureEntry entry, string svg, Func<string, Picture> draw)
    {
        if (entry.IsLawn)
            return () => SnowCover.GreenOf(draw(svg));
        return entry.HasSnow && SnowCover.LeavesOf(svg) is { } leaves ? () => draw(leaves) : null;
    }

    /// <summary>Adds a grey copy of each picture that is also shown as not yet available.</summary>
    private static IEnumerable<Job> WithGrey(Job job) => !job.Entry.HasGrey ? [job] :
    [
        job,
        job with
        {
            Name = job.Name + "-grey",
            Hash = PictureCache.Hash(Encoding.UTF8.GetBytes(job.Hash), "grey"),
            Draw = () => PictureDrawing.Grey(job.Draw()),
        },
    ];

    /// <summary>Adds the snow that lies on some pictures in winter. It is a picture of its own, as large as the one below.</summary>
    private static IEnumerable<Job> WithSnow(Job job) => !job.Entry.HasSnow ? [job] :
    [
        job,
        job with
        {
            Name = job.Name + Prop.Snow,
            Entry = job.Entry with { OtherNames = Array.ConvertAll(job.Entry.OtherNames, static other => other + Prop.Snow) },
            Density = job.Density / 2f,
            Hash = PictureCache.Hash(Encoding.UTF8.GetBytes(job.Hash), job.Entry.IsLawn ? "lawn 4" : "snow 3"),
            Draw = () => SnowCover.On(job.Draw(), job.DrawLeaves?.Invoke(), job.DrawDryPart?.Invoke(), job.Entry.IsLawn),
        },
    ];

    private Drawn? Draw(Job job)
    {
        try
        {
            var picture = cache.Get(job.Hash, job.Draw);
            var framed = picture.WithEdge();
            var isAlone = job.Entry.IsAlone || framed.Width > SharedPage.Side || framed.Height > SharedPage.Side;
            var stored = isAlone ? picture : framed;
            return new Drawn(job, picture, stored, isAlone ? 0 : StoredPicture.Edge, PackedPixels.Pack(stored));
        }
        catch (Exception e) when (e is InvalidDataException or XmlException or ArgumentException or FormatException)
        {
            problems.Add(job.File, 1, "CB010", e.Message);
            return null;
        }
    }

    private static bool IsUpToDate(string list, string pixels, string fingerprint) =>
        File.Exists(list) && File.Exists(pixels) && File.ReadLines(list).FirstOrDefault() == "# " + fingerprint;

    private static void Write(string list, string pixels, string fingerprint, Drawn[] drawn)
    {
        var text = new StringBuilder().Append("# ").AppendLine(fingerprint);
        // A build that is stopped here leaves no list, so the next one writes the pixels again.
        File.Delete(list);
        using (var file = File.Create(pixels))
            foreach (var (job, picture, stored, edge, packed) in drawn)
            {
                var density = job.Entry.Size > 0f ? MathF.Max(picture.Width, picture.Height) / job.Entry.Size : job.Density;
                var (width, height) = job.Entry.Size > 0f || job.Width <= 0f ? (picture.Width / density, picture.Height / density) : (job.Width, job.Height);
                var names = string.Join(',', job.Entry.OtherNames.Prepend(job.Name));
                text.AppendLine(string.Create(CultureInfo.InvariantCulture,
                    $"sprite {names} {file.Position} {stored.Width} {stored.Height} {edge} {width} {height} {density} {job.Entry.Pad} {job.Entry.Borders}"));
                file.Write(packed);
            }
        AtomicFile.Write(list, Encoding.UTF8.GetBytes(text.ToString()));
    }
}
