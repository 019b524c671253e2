namespace Shopvane;

public sealed partial class WQAssetManager
{
    public enum DownloadResult
    {
        AlreadyHaveLatestContent,
        DownloadFailed,
        AppUpdateRequired,
        NewContentDownloaded,
    }

    /// <summary>Looks for newer content. There is no content server yet.</summary>
    public static void DownloadLatestContentCore(Action<DownloadResult> callback)
    {
        Log.Warning("No content server is set");
        callback(DownloadResult.DownloadFailed);
    }
}
