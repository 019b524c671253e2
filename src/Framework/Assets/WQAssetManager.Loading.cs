using System.IO.Compression;

namespace Shopvane;

public sealed partial class WQAssetManager
{
    /// <summary>The newest content version that this program understands.</summary>
    public const long AppVersion = 6;

    private const long LargestFile = 1L << 30;

    /// <summary>The folder of the content files on the player's disk, each under the full name from its manifest.</summary>
    public static string BundleCachingPath => Path.Combine(Paths.Data, "Bundles");

    /// <summary>The last manifest that the game was successfully played with.</summary>
    public static string ManifestPathLKG => Path.Combine(BundleCachingPath, "manifest");

    /// <summary>A downloaded manifest that the game has not been played with yet.</summary>
    public static string ManifestPathDLC => Path.Combine(BundleCachingPath, "newManifest");

    private static string InstallationFolder => Path.Combine(Assets.Folder, "Bundles");

    /// <summary>
    /// Loads the newest content that works: the installed, last proven and downloaded content together, else without the downloaded part, else the
    /// installed content alone. The callback gets whether any of them did; the game also runs on the packed content alone.
    /// </summary>
    public static void LoadDownloadedContent(Action<bool> callback)
    {
        var host = new SceneObject("ContentLoading") { KeepAcrossLoads = true };
        Routines.Run(host, Steps());

        IEnumerator Steps()
        {
            var attempt = new Attempt();
            // A routine of its own: if the disk refuses even this, the start still goes on.
            yield return Routines.Run(host, LoadNewest(attempt));
            EngineObject.Destroy(host);
            callback(attempt.Succeeded);
        }
    }

    /// <summary>Whether a file of this name lies in the folder that it is looked for in. On Windows, "C:name" doesn't.</summary>
    internal static bool IsPlainName(string name) => !name.AsSpan().ContainsAny("/\\:\0") && name is not ("" or "." or "..");

    private static IEnumerator LoadNewest(Attempt attempt)
    {
        var reading = Task.Run(static () =>
        {
            // The last start may still be keeping its content.
            DiskQueue.Finish();
            Directory.CreateDirectory(BundleCachingPath);
            DeleteUnreadableFiles();
            return (ReadManifest(Path.Combine(InstallationFolder, "manifest")), ReadManifest(ManifestPathLKG), ReadManifest(ManifestPathDLC));
        });
        yield return Background.Wait(reading);
        var (installed, lastGood, downloaded) = reading.GetAwaiter().GetResult();
        (lastGood, downloaded) = (NotOlder(lastGood, installed), NotOlder(downloaded, installed));
        WQAssetManifest?[] candidates =
        [
            WQAssetManifest.Merge(installed, lastGood, downloaded),
            WQAssetManifest.Merge(installed, lastGood),
            installed,
        ];
        foreach (var manifest in candidates)
        {
            if (manifest is null || manifest.AppVersionRequiredByDLC > AppVersion || !HasPlainNames(manifest) || !IsWorthATry(manifest, installed, lastGood))
                continue;
            yield return LoadManifest(manifest, attempt);
            if (!attempt.Succeeded)
                continue;
            LoadedManifest = manifest;
            unproven.Value = (manifest, [installed, lastGood, downloaded]);
            yield break;
        }
    }

    /// <summary>Drops a manifest that is older than the installation, which already contains its content.</summary>
    private static WQAssetManifest? NotOlder(WQAssetManifest? manifest, WQAssetManifest? installed) =>
        manifest?.BuildTime < installed?.BuildTime ? null : manifest;

    private static WQAssetManifest? ReadManifest(string file)
    {
        try
        {
            return File.Exists(file) ? WQAssetManifest.ParseOrNull(File.ReadAllText(file)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The manifest {Path.GetFileName(file)} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>A manifest comes from outside, so its names are checked: they must be plain file names, without a folder.</summary>
    private static bool HasPlainNames(WQAssetManifest manifest)
    {
        if (manifest.AllFiles.Find(static name => !IsPlainName(name) || name is "manifest" or "newManifest" or "doubt") is not { } odd)
            return true;
        Log.Warning($"A content manifest lists the impossible file '{odd}'");
        return false;
    }

    private static IEnumerator LoadManifest(WQAssetManifest manifest, Attempt attempt)
    {
        attempt.Succeeded = false;
        DownloadedProtoDBPaths.Clear();
        DownloadedLocalePaths.Clear();
        var work = Task.Run(() => manifest.AllLoadableFiles.TrueForAll(CopyFromInstallation)
            && manifest.LoadableAssetBundles.TrueForAll(bundle => Unpack(CachePath(bundle.Name))));
        yield return Background.Wait(work);
        if (work.Exception?.InnerException is { } error)
            Log.Warning($"Content could not be prepared: {error.Message}");
        if (!work.IsCompletedSuccessfully || !work.Result)
            yield break;
        DownloadedProtoDBPaths.AddRange(manifest.LoadableProtoDBs.Select(CachePath));
        DownloadedLocalePaths.AddRange(manifest.LoadableLocales.Select(CachePath));
        UnloadBundlesNotListedInManifest(manifest);
        attempt.Succeeded = manifest.LoadableAssetBundles.TrueForAll(bundle => LoadBundle(bundle.Name, isForScenes: false))
            && manifest.LoadableSceneBundles.TrueForAll(name => LoadBundle(name, isForScenes: true));
        // Extra content that AssetBundleManager has opened stays open, and is searched last.
        var extras = Assets.Bundles.FindAll(static bundle => !mLoadedBundles.Exists(loaded => loaded.Bundle == bundle));
        Assets.Bundles.Clear();
        Assets.Bundles.AddRange(mLoadedBundles.Select(static loaded => loaded.Bundle).Concat(extras));
    }

    /// <summary>Asset bundles that are loaded later are searched first.</summary>
    private static bool LoadBundle(string name, bool isForScenes)
    {
        if (FindLoadedBundle(name) != null)
            return true;
        if (AssetBundle.Load(CachePath(name), isForScenes) is not { } bundle)
        {
            // The file was damaged after it arrived. The next check downloads it again.
            TryDelete(CachePath(name));
            return false;
        }
        mLoadedBundles.Insert(isForScenes ? mLoadedBundles.Count : 0, new LoadedBundle(name, bundle, isForScenes));
        return true;
    }

    private static void UnloadBundlesNotListedInManifest(WQAssetManifest manifest)
    {
        foreach (var loaded in mLoadedBundles.ToArray())
        {
            var isListed = loaded.IsSceneBundle
                ? manifest.LoadableSceneBundles.Contains(loaded.Filename)
                : manifest.LoadableAssetBundles.Exists(b => b.Name == loaded.Filename);
            if (isListed)
                continue;
            loaded.Bundle.Unload();
            mLoadedBundles.Remove(loaded);
        }
    }

    private static string CachePath(string name) => Path.Combine(BundleCachingPath, name);

    private static void DeleteUnreadableFiles()
    {
        foreach (var file in Directory.EnumerateFiles(BundleCachingPath))
        {
            try
            {
                using (File.OpenRead(file)) { }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                TryDelete(file);
            }
        }
    }

    /// <summary>Copies a file from the installation to the cache. True when it is there afterwards, or was there before.</summary>
    private static bool CopyFromInstallation(string name)
    {
        var target = CachePath(name);
        var source = Path.Combine(InstallationFolder, name);
        if (File.Exists(target))
            return true;
        if (!File.Exists(source))
            return false;
        File.Copy(source, target + ".tmp", overwrite: true);
        File.Move(target + ".tmp", target);
        return true;
    }

    /// <summary>Unpacks a bundle that arrived compressed. One that can't be unpacked is deleted, so that it is downloaded again.</summary>
    private static bool Unpack(string file)
    {
        try
        {
            using (var packed = File.OpenRead(file))
            {
                Span<byte> start = stackalloc byte[AssetBundle.Signature.Length];
                if (packed.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) == start.Length && start.SequenceEqual(AssetBundle.Signature))
                    return true;
                packed.Position = 0;
                using var unpacked = File.Create(file + ".tmp");
                Inflate(packed, unpacked);
            }
            File.Move(file + ".tmp", file, overwrite: true);
            return true;
        }
        catch (InvalidDataException e)
        {
            Log.Warning($"The content file {Path.GetFileName(file)} cannot be unpacked: {e.Message}");
            TryDelete(file);
            TryDelete(file + ".tmp");
            return false;
        }
    }

    private static void Inflate(Stream packed, Stream unpacked)
    {
        using var inflating = new ZLibStream(packed, CompressionMode.Decompress, leaveOpen: true);
        var buffer = new byte[1 << 16];
        for (int count; (count = inflating.Read(buffer)) > 0;)
        {
            unpacked.Write(buffer, 0, count);
            if (unpacked.Length > LargestFile)
                throw new InvalidDataException("it is larger than any content");
        }
    }

    private static void TryDelete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The file stays; loading it will fail and be reported.
        }
    }

    private sealed class Attempt
    {
        public bool Succeeded;
    }
}
