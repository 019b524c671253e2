namespace Shopvane;

/// <summary>
/// The content that the game runs on. It is loaded before any manager exists, so its state is static; the component keeps it up to date and cleans up.
/// </summary>
public sealed partial class WQAssetManager : Component
{
    private static readonly PerRun<List<LoadedBundle>> Bundles = new(() => []);
    private static readonly PerRun<List<string>> ProtoDBPaths = new(() => []);
    private static readonly PerRun<List<string>> LocalePaths = new(() => []);

    /// <summary>Files of downloaded game data, read in place of the packed data if there are any.</summary>
    public static List<string> DownloadedProtoDBPaths => ProtoDBPaths.Value;

    /// <summary>Files of downloaded texts, searched before the packed ones.</summary>
    public static List<string> DownloadedLocalePaths => LocalePaths.Value;

    /// <summary>The manifest of the current content; null until a load has succeeded.</summary>
    public static WQAssetManifest? LoadedManifest { get; private set; }

    /// <summary>Switches on the search for newer content, and the check whether a save needs content that is missing.</summary>
    public static bool DlcEnabled { get; set; }

    /// <summary>The loaded bundles, in the order in which they are searched.</summary>
    internal static List<LoadedBundle> mLoadedBundles => Bundles.Value;

    /// <summary>Loads an asset from the loaded bundles, or else from the packed content; null when there is none.</summary>
    public static T? Load<T>(string path) where T : EngineObject => Assets.Load<T>(path);

    /// <summary>Loads an asset into a variable that is still empty.</summary>
    public static void InitPrefabReference<T>(string? name, ref T? variable) where T : EngineObject
    {
        if (variable == null && !string.IsNullOrEmpty(name))
            variable = Load<T>(name);
    }

    public static LoadedBundle? FindLoadedBundle(string filename) => mLoadedBundles.Find(b => b.Filename == filename);

    public override void Awake() => WQEngineNotifications.EnterSuperMarket += KeepProven;

    public override void OnDestroy()
    {
        WQEngineNotifications.EnterSuperMarket -= KeepProven;
        WQEngineNotifications.GameDidLoad -= WatchForContent;
        WQEngineNotifications.GameDidLoad -= BundleDataManager.DownloadEarlier;
        DownloadedProtoDBPaths.Clear();
    }

    /// <param name="Filename">The name in the manifest, including the hash.</param>
    public sealed record LoadedBundle(string Filename, AssetBundle Bundle, bool IsSceneBundle);
}
