using System.IO.Compression;
using System.Security.Cryptography;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Puts what is new in the packed content into files that the running game fetches by itself: game data, texts, and bundles with all the
/// rest. The output folder goes to the server as it is.
/// </summary>
internal static class ContentUpdate
{
    private static readonly DateTimeOffset AnyDay = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <param name="installed">The packed content that players have.</param>
    public static int Write(string installed, string present, string output)
    {
        if (!File.Exists(Path.Combine(present, "content.stamp")))
        {
            Console.Error.WriteLine($"{present} was not built without mistakes: players can't use it");
            return 1;
        }
        Directory.CreateDirectory(output);
        foreach (var file in Extras.FilesIn(present))
            File.Copy(file, Path.Combine(output, Path.GetFileName(file)), overwrite: true);
        var changed = Directory.EnumerateFiles(present, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(present, file).Replace('\\', '/'))
            .Where(file => IsPublished(file) && !IsSame(Path.Combine(installed, file), Path.Combine(present, file)))
            .Order(StringComparer.Ordinal).ToLookup(static file => file.Split('/')[0]);
        var manifest = new WQAssetManifest { BuildTime = DateTime.UtcNow.Ticks, AppVersionRequiredByDLC = WQAssetManager.AppVersion };
        foreach (var file in changed["ProtoDB"])
            manifest.AllProtoDBs.Add(Store(output, Path.GetFileNameWithoutExtension(file), Scrambled(file)));
        foreach (var file in changed["Localization"])
            manifest.AllLocales.Add(Store(output, Path.GetFileName(file), Scrambled(file)));
        if (changed.Contains("scenes"))
            manifest.AllSceneBundles.Add(Store(output, "scenes", Bundle(present, changed["scenes"])));
        var others = changed.Where(static folder => folder.Key is not ("ProtoDB" or "Localization" or "scenes")).SelectMany(static folder => folder).ToList();
        if (others.Count > 0)
            manifest.AllAssetBundles.Add(new WQAssetManifest.BundleAndDependencies(Store(output, "content", Bundle(present, others)), []));
        WithdrawOthers(manifest, present);
        manifest.SaveToFile(Path.Combine(output, "manifest"));
        Console.WriteLine($"{changed.Sum(static folder => folder.Count())} new files are ready to be published in {output}");
        return 0;

        byte[] Scrambled(string file) => BlobScramble.doEncrypt(File.ReadAllBytes(Path.Combine(present, file)));
    }

    /// <summary>The same files always give the same bundle, so that nobody fetches it twice.</summary>
    internal static byte[] Bundle(string folder, IEnumerable<string> files)
    {
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var file in files)
            {
                var entry = archive.CreateEntry(file);
                entry.LastWriteTime = AnyDay;
                using var into = entry.Open();
                into.Write(File.ReadAllBytes(Path.Combine(folder, file)));
            }
        return stream.ToArray();
    }

    /// <summary>Withdraws everything that is the same as installed. An earlier update may have changed it, and players would keep that for ever.</summary>
    private static void WithdrawOthers(WQAssetManifest manifest, string present)
    {
        Withdraw(manifest.AllProtoDBs, NamesIn("ProtoDB").Select(Path.GetFileNameWithoutExtension));
        Withdraw(manifest.AllLocales, NamesIn("Localization").Select(Path.GetFileName));
        Withdraw(manifest.AllSceneBundles, ["scenes"]);
        if (manifest.AllAssetBundles.Count == 0)
            manifest.AllAssetBundles.Add(new WQAssetManifest.BundleAndDependencies(Withdrawn("content"), []));

        string[] NamesIn(string folder) => Directory.Exists(Path.Combine(present, folder)) ? Directory.GetFiles(Path.Combine(present, folder)) : [];

        static void Withdraw(List<string> files, IEnumerable<string?> names) =>
            files.AddRange(names.Select(static name => Withdrawn(name!))
                .Where(name => !files.Exists(file => WQAssetManifest.IsCounterpart(file, name)))
                .ToList());

        static string Withdrawn(string name) => $"{name}.{WQAssetManifest.kObsoleteHash}";
    }

    /// <summary>Everything but the stamp of the build and what is published separately.</summary>
    private static bool IsPublished(string file) =>
        file != "content.stamp"
        && !file.StartsWith("Bundles/", StringComparison.Ordinal)
        && !file.StartsWith(Extras.Folder, StringComparison.Ordinal);

    private static bool IsSame(string file, string other) =>
        File.Exists(file)
        && new FileInfo(file).Length == new FileInfo(other).Length
        && File.ReadAllBytes(file).AsSpan().SequenceEqual(File.ReadAllBytes(other));

    private static string Store(string output, string name, byte[] bytes)
    {
        name += "." + Convert.ToHexStringLower(MD5.HashData(bytes));
        File.WriteAllBytes(Path.Combine(output, name), bytes);
        return name;
    }
}
