using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>
/// One build of the game's content: its files by kind, its build time, and the version it needs. It is written as lines
/// of "Key:value". File names may contain a hash; 32 zeros in its place withdraw the file.
/// </summary>
public sealed class WQAssetManifest
{
    public const string kLogGroup = "WQAssetManager";
    public const string kObsoleteHash = "00000000000000000000000000000000";
    public const long newlyWrittenManifestFormat = 1;

    private const string EndMark = "EndOfFile";
    private const int HashLength = 32;

    private static readonly char[] lineSplitters = ['\n', '\r'];
    private static readonly char[] tokenSplitters = [':'];

    private static readonly Dictionary<string, Action<WQAssetManifest, string, string[]>> Keys = new()
    {
        ["ManifestFormat"] = static (_, _, _) => { },
        ["AppVersionRequiredByDLC"] = static (m, value, _) => m.AppVersionRequiredByDLC = Int64OrDefault(value),
        ["AppVersionRequredByDLC"] = static (m, value, _) => m.AppVersionRequiredByDLC = Int64OrDefault(value),
        ["BuildTime"] = static (m, value, _) => m.BuildTime = Int64OrDefault(value),
        ["ProtoDB"] = static (m, value, _) => m.AllProtoDBs.Add(value),
        ["Locale"] = static (m, value, _) => m.AllLocales.Add(value),
        ["Bundle"] = static (m, value, fields) => m.AllAssetBundles.Add(new BundleAndDependencies(value, fields[2..])),
        ["Scenes"] = static (m, value, _) => m.AllSceneBundles.Add(value),
    };

    /// <summary>When the content was built; later is larger.</summary>
    public long BuildTime;

    /// <summary>The lowest <see cref="WQAssetManager.AppVersion"/> that can use this content.</summary>
    public long AppVersionRequiredByDLC;

    public readonly List<string> LoadableProtoDBs = [];
    public readonly List<string> LoadableLocales = [];
    public readonly List<BundleAndDependencies> LoadableAssetBundles = [];
    public readonly List<string> LoadableSceneBundles = [];
    public readonly List<string> AllLoadableFiles = [];
    public readonly List<string> AllProtoDBs = [];
    public readonly List<string> AllLocales = [];
    public readonly List<BundleAndDependencies> AllAssetBundles = [];
    public readonly List<string> AllSceneBundles = [];

    /// <summary>The names of all files, including withdrawn ones.</summary>
    public readonly List<string> AllFiles = [];

    /// <summary>The files of <see cref="AllFiles"/> in the same order, without their hashes.</summary>
    public readonly List<string> AllFilesWithoutHashes = [];

    /// <summary>The files that a saved game depends on, without their hashes: all but texts.</summary>
    public readonly List<string> AllBlobDependentFiles = [];

    public sealed record BundleAndDependencies(string Name, string[] Dependencies);

    /// <summary>Reads a manifest; null when its end mark is missing, because the file was cut off.</summary>
    public static WQAssetManifest? ParseOrNull(string manifestFileText)
    {
        var manifest = new WQAssetManifest();
        var isComplete = false;
        foreach (var line in manifestFileText.Split(lineSplitters, StringSplitOptions.RemoveEmptyEntries))
        {
            isComplete |= line == EndMark;
            var fields = line.Split(tokenSplitters, StringSplitOptions.RemoveEmptyEntries);
            if (fields.Length >= 2 && fields[1].Trim() is { Length: > 0 } value && Keys.TryGetValue(fields[0], out var apply))
                apply(manifest, value, fields);
        }
        if (!isComplete)
            return null;
        manifest.RefreshFileLists();
        return manifest;
    }

    public void SaveToTextWriter(TextWriter writer)
    {
        writer.WriteLine($"ManifestFormat:{newlyWrittenManifestFormat}");
        writer.WriteLine($"BuildTime:{BuildTime}");
        writer.WriteLine($"AppVersionRequiredByDLC:{AppVersionRequiredByDLC}");
        foreach (var name in AllProtoDBs)
            writer.WriteLine($"ProtoDB:{name}");
        foreach (var name in AllLocales)
            writer.WriteLine($"Locale:{name}");
        foreach (var bundle in AllAssetBundles)
            writer.WriteLine($"Bundle:{bundle.Name}:{string.Join(':', bundle.Dependencies)}");
        foreach (var name in AllSceneBundles)
            writer.WriteLine($"Scenes:{name}");
        writer.WriteLine(EndMark);
    }

    public void SaveToFile(string path)
    {
        using var writer = new StreamWriter(path, append: false, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));
        SaveToTextWriter(writer);
    }

    public override string ToString()
    {
        var writer = new StringWriter(CultureInfo.InvariantCulture);
        SaveToTextWriter(writer);
        return writer.ToString();
    }

    /// <summary>Builds all other lists from the lists of the four kinds.</summary>
    public void RefreshFileLists()
    {
        LoadableProtoDBs.Clear();
        LoadableLocales.Clear();
        LoadableAssetBundles.Clear();
        LoadableSceneBundles.Clear();
        AllLoadableFiles.Clear();
        AllFilesWithoutHashes.Clear();
        AllBlobDependentFiles.Clear();
        AllFiles.Clear();
        List(AllProtoDBs, LoadableProtoDBs, static name => name, isNeededBySaves: true);
        List(AllLocales, LoadableLocales, static name => name, isNeededBySaves: false);
        List(AllAssetBundles, LoadableAssetBundles, static bundle => bundle.Name, isNeededBySaves: true);
        List(AllSceneBundles, LoadableSceneBundles, static name => name, isNeededBySaves: true);
    }

    /// <summary>Merges those manifests that aren't null. The result can be one of them.</summary>
    public static WQAssetManifest? Merge(params WQAssetManifest?[] manifests)
    {
        WQAssetManifest? result = null;
        foreach (var manifest in manifests)
            result = MergePair(result, manifest);
        result?.RefreshFileLists();
        return result;
    }

    /// <summary>
    /// The later build wins, and the other one fills in files that it lacks. If the second needs a newer app, it replaces the first altogether.
    /// </summary>
    public static WQAssetManifest? MergePair(WQAssetManifest? m1, WQAssetManifest? m2)
    {
        if (m1 is null || m2 is null)
            return m1 ?? m2;
        if (m1.AppVersionRequiredByDLC < m2.AppVersionRequiredByDLC)
            return m2;
        if (m1.AppVersionRequiredByDLC == m2.AppVersionRequiredByDLC && m1.BuildTime < m2.BuildTime)
            return MergePair(m2, m1);
        var merged = new WQAssetManifest { BuildTime = m1.BuildTime, AppVersionRequiredByDLC = m1.AppVersionRequiredByDLC };
        Fill(merged.AllProtoDBs, m1.AllProtoDBs, m2.AllProtoDBs, static name => name);
        Fill(merged.AllLocales, m1.AllLocales, m2.AllLocales, static name => name);
        Fill(merged.AllAssetBundles, m1.AllAssetBundles, m2.AllAssetBundles, static bundle => bundle.Name);
        Fill(merged.AllSceneBundles, m1.AllSceneBundles, m2.AllSceneBundles, static name => name);
        return merged;
    }

    public static string StripHashIfPresent(string filename)
    {
        var run = 0;
        for (var i = 0; i < filename.Length; i++)
        {
            run = IsHexadecimal(filename[i]) ? run + 1 : 0;
            if (run == HashLength)
                return filename.Remove(i + 1 - HashLength, HashLength);
        }
        return filename;
    }

    public static bool IsHexadecimal(char c) => char.IsAsciiHexDigit(c);

    /// <summary>Whether two names are versions of one file.</summary>
    public static bool IsCounterpart(string name1, string name2) =>
        name1.Length == name2.Length && (name1 == name2 || StripHashIfPresent(name1) == StripHashIfPresent(name2));

    public static long Int64OrDefault(string value) =>
        long.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void List<T>(List<T> all, List<T> loadable, Func<T, string> nameOf, bool isNeededBySaves)
    {
        foreach (var entry in all)
        {
            var name = nameOf(entry);
            var plain = StripHashIfPresent(name);
            AllFiles.Add(name);
            AllFilesWithoutHashes.Add(plain);
            if (name.Contains(kObsoleteHash))
                continue;
            if (isNeededBySaves)
                AllBlobDependentFiles.Add(plain);
            loadable.Add(entry);
            AllLoadableFiles.Add(name);
        }
    }

    private static void Fill<T>(List<T> merged, List<T> first, List<T> second, Func<T, string> nameOf)
    {
        merged.AddRange(first);
        merged.AddRange(second.Where(entry => !first.Exists(other => IsCounterpart(nameOf(entry), nameOf(other)))));
    }
}
