namespace Shopvane;

/// <summary>
/// The content that the game runs on. The start loads it before any manager exists, so what it holds is class-wide;
/// the component among the managers only ends it.
/// </summary>
public sealed partial class WQAssetManager : Component
{
    private static readonly PerRun<List<LoadedBundle>> Bundles = new(() => []);
    private static readonly PerRun<List<string>> ProtoDBPaths = new(() => []);
    private static readonly PerRun<List<string>> LocalePaths = new(() => []);

    /// <summary>Downloaded game data, read in place of the packed one when there is any.</summary>
    public static List<string> DownloadedProtoDBPaths => ProtoDBPaths.Value;

    /// <summary>Downloaded texts, asked before the packed ones.</summary>
    public static List<string> DownloadedLocalePaths => LocalePaths.Value;

    /// <summary>What the present content was loaded from; null until a load succeeded.</summary>
    public static WQAssetManifest? LoadedManifest { get; private set; }

    /// <summary>Switches on the search for newer content and the care for saves that need content which is not there.</summary>
    public static bool DlcEnabled { get; set; }

    /// <summary>In the order in which they are asked.</summary>
    internal static List<LoadedBundle> mLoadedBundles => Bundles.Value;

    /// <summary>The asset of a path and class, from the loaded bundles or else the packed content; null when there is none.</summary>
    public static T? Load<T>(string path) where T : EngineObject => Assets.Load<T>(path);

    /// <summary>Fills an empty variable with the asset of a name.</summary>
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

    /// <param name="Filename">As the manifest lists it, with its hash.</param>
    public sealed record LoadedBundle(string Filename, AssetBundle Bundle, bool IsSceneBundle);
}
