namespace Shopvane;

/// <summary>Knows which file holds what the game doesn't bring along.</summary>
public static class BundleDataManager
{
    private static readonly PerRun<List<Bundle>> All = new(Read);

    public static Bundle? getBundleById(string id) => All.Value.Find(bundle => bundle.id == id);

    internal static bool IsKnown(string file) => All.Value.Exists(bundle => bundle.file == file);

    /// <summary>One that doesn't arrive is asked for again by the next start, or by whoever needs it.</summary>
    internal static void DownloadEarlier()
    {
        AssetBundleManager.Forget(static file => !IsKnown(file));
        foreach (var file in All.Value.Where(static bundle => bundle.early).Select(static bundle => bundle.file).Distinct())
            if (!AssetBundleManager.CheckIsCachInLocal(file))
                AssetBundleManager.TryDonwLoadAssets(file, null, null, null);
    }

    /// <summary>The table may have been published: its names must be plain names of files, as those of a manifest.</summary>
    private static List<Bundle> Read()
    {
        if (Assets.Load<TextAsset>("config/bundles") is not { } table)
            return [];
        return [.. new XmlTable(table).Records<Bundle>("Bundles>0>Bundle").Where(static bundle => WQAssetManager.IsPlainName(bundle.file))];
    }
}
