using System.Diagnostics;
using System.Globalization;
using Shopvane;
using Shopvane.ContentBuilder;
using Shopvane.Engine;

// The same content must come out in every country. Sweden, for example, writes minus with a sign that the game can't read.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

if (args is ["publish", var installed, var present, var published])
    return ContentUpdate.Write(installed, present, published);
if (args.Length < 2)
{
    Console.Error.WriteLine("usage: ContentBuilder <content folder> <output folder> [<cache folder>]");
    Console.Error.WriteLine("       ContentBuilder publish <players' packed content> <new packed content> <output folder>");
    return 2;
}
TypeRegistry.Add(typeof(GameExpression).Assembly);
var since = Stopwatch.GetTimestamp();
var problems = new Problems();
var source = Path.TrimEndingDirectorySeparator(Path.GetFullPath(args[0]));
var output = Path.TrimEndingDirectorySeparator(Path.GetFullPath(args[1]));
var written = new OutputFolder(output);
if (written.Objection(source) is { } objection)
{
    Console.Error.WriteLine($"{output}: {objection}");
    return 2;
}
var cache = new PictureCache(args.Length > 2 ? args[2] : Path.Combine(output, "../cache"));
// This folder tells the next build that the output is its own, even if this build fails.
Directory.CreateDirectory(Path.Combine(output, "ProtoDB"));

// Two builds of one checkout wait for each other; the second finds everything done.
using var turn = BuildLock.Take(Path.Combine(output, "../content.lock"));

// The game finds its content by this file, so it stays while the content is built again.
var stamp = written.Keep("content.stamp");
var begun = DateTime.UtcNow;

foreach (var kit in Directory.EnumerateDirectories(Path.Combine(source, "art")).Order(StringComparer.Ordinal))
    new PictureKit(kit, cache, problems, Path.GetFileName(kit) == "portraits" ? Portraits.Of(source) : null).Build(written);
FileCopies.Run(source, written, problems);
Extras.Run(source, output, written, cache, problems);
StringPackages.Run(source, written, problems);
LanguageTable.Run(source, written, problems);
// A file that can't be read would seem to lack all its texts.
var texts = problems.Count == 0 ? TextKeys.Read(source) : null;
var records = DataFiles.Run(source, written, texts, problems);
if (texts is not null)
    TableNames.Run(source, records, written, texts, problems);
MarketTables.Run(source, problems);
if (problems.Count == 0)
    Worth.Run(source, records, problems);
FontMeasures.Run(source, written, problems);
var isComplete = problems.Count == 0;
if (texts is not null)
{
    TextKeys.CheckLanguages(source, problems);
    TextKeys.CheckNames(texts, source, records.Values, problems);
}
if (isComplete)
{
    written.RemoveOthers();
    TemplateCheck.Run(source, output, texts!, problems);
}
if (problems.Count > 0)
{
    File.Delete(stamp);
    return 1;
}
var manifest = Path.Combine(output, "Bundles/manifest");
if (File.Exists(manifest))
    File.WriteAllText(manifest, File.ReadAllText(manifest).Replace("BuildTime:0", $"BuildTime:{DateTime.UtcNow.Ticks}"));
File.WriteAllText(stamp, "");
// What was saved during this build may be missing in it, and has to count as newer.
File.SetLastWriteTimeUtc(stamp, begun);
Console.WriteLine($"Content built in {Stopwatch.GetElapsedTime(since).TotalSeconds:0.0} s");
return 0;
