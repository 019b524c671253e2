namespace Shopvane;

// What the start-up brings: this file goes when it is there.
public partial class WQGameManager
{
    private bool zonesLoaded = true, gameDidLoad = true;

    private static bool ChecksBlobLoadLimits => false;

    public static void Reload() => Log.Warning("The game would start anew");

    private static IEnumerator ShowForcedUpgradeDialog(long version)
    {
        Log.Warning($"Version {version} is needed");
        yield break;
    }
}
