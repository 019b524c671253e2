namespace Shopvane;

/// <summary>Extra content that isn't installed with the game. It is downloaded when needed, stays on the disk, and can be used without a restart.</summary>
public static class AssetBundleManager
{
    /// <summary>A subfolder, because the folder above is cleared of all files that no manifest lists.</summary>
    private static string Cache => Path.Combine(WQAssetManager.BundleCachingPath, "extras");

    public static bool CheckIsCachInLocal(string file) => IsOpen(file) || File.Exists(Path.Combine(Cache, file));

    /// <summary>Whether the bundle is being downloaded or waits for its turn.</summary>
    public static bool InDownLoading(string file) => AddressOf(file) is { } address && ResourceUpdater.Instance.InDownLoading(address);

    /// <summary>The downloaded share of the bundle, from 0 to 1.</summary>
    public static float GetProgress(string file) => AddressOf(file) is { } address ? ResourceUpdater.Instance.GetProgress(address) : 0f;

    /// <summary>Makes the bundle's content available like any other. False when it has to be downloaded first.</summary>
    public static bool Open(string file)
    {
        if (IsOpen(file))
            return true;
        if (!CheckIsCachInLocal(file))
            return false;
        if (AssetBundle.Load(Path.Combine(Cache, file), isForScenes: false) is { } opened)
        {
            Assets.Bundles.Add(opened);
            return true;
        }
        Forget(other => other == file);
        return false;
    }

    /// <summary>Downloads a bundle and opens it. When several callers ask for the same one, each of them is told.</summary>
    /// <param name="error">Gets the reason for a failure.</param>
    public static void TryDonwLoadAssets(string file, Action<float>? progress, Action? complete, Action<string>? error)
    {
        if (AddressOf(file) is not { } address)
        {
            error?.Invoke("Nobody publishes any content");
            return;
        }
        ResourceUpdater.Instance.StartCheckUpdate(address, progress, bytes =>
        {
            if (!IsOpen(file))
            {
                if (!WQAssetManager.IsWhole(file, bytes) || AssetBundle.Load(file, bytes) is not { } opened)
                {
                    error?.Invoke($"{file} did not arrive whole");
                    return;
                }
                Assets.Bundles.Add(opened);
                var folder = Cache;
                DiskQueue.Add(() => WQAssetManager.Write(folder, file, bytes));
            }
            complete?.Invoke();
        }, error);
    }

    internal static void Forget(Predicate<string> isUseless)
    {
        try
        {
            if (Directory.Exists(Cache))
                foreach (var file in Directory.EnumerateFiles(Cache).Where(file => isUseless(Path.GetFileName(file))).ToList())
                    File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old content stays on the disk: {e.Message}");
        }
    }

    private static bool IsOpen(string file) => Assets.Bundles.Exists(bundle => bundle.Name == file);

    private static string? AddressOf(string file) => WQAssetManager.ContentRoot is { } root ? root + file : null;
}
