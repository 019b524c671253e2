namespace Shopvane;

/// <summary>The table of extra bundles, which tells which file holds which asset.</summary>
public static class BundleDataManager
{
    private static readonly PerRun<List<Bundle>> All = new(Read);

    public static Bundle? getBundleById(string id) => All.Value.Find(bundle => bundle.id == id);

    internal static bool IsKnown(string file) => All.Value.Exists(bundle => bundle.file == file);

    /// <summary>Downloads the bundles marked as early. One that fails is tried again at the next start, or when it is needed.</summary>
    internal static void DownloadEarlier()
    {
        DiskQueue.Add(static () => AssetBundleManager.Forget(static file => !IsKnown(file)));
        foreach (var file in All.Value.Where(static bundle => bundle.early).Select(static bundle => bundle.file).Distinct())
            if (!AssetBundleManager.CheckIsCachInLocal(file))
                AssetBundleManager.TryDonwLoadAssets(file, null, null, null);
    }

    /// <summary>Reads the table. It may have been downloaded, so its file names are checked like those of a manifest.</summary>
    private static List<Bundle> Read()
    {
        if (Assets.Load<TextAsset>("config/bundles") is not { } table)
            return [];
        return [.. new XmlTable(table).Records<Bundle>("Bundles>0>Bundle").Where(static bundle => WQAssetManager.IsPlainName(bundle.file))];
    }
}
