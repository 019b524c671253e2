using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Shopvane;

public sealed partial class WQAssetManager
{
    private const int CheckPeriod = 1800, FirstError = 400;

    /// <summary>Seconds to wait for one file.</summary>
    internal const float FilePatience = 600f;

    /// <summary>Seconds to wait for the manifest. A start may be waiting for it.</summary>
    private const float ManifestPatience = 30f;

    private static readonly PerRun<bool> isChecking = new(static () => false);

    public enum DownloadResult
    {
        AlreadyHaveLatestContent,
        DownloadFailed,
        AppUpdateRequired,
        NewContentDownloaded,
    }

    /// <summary>Raised when there is content that only a newer version of the game can show.</summary>
    public static event Action? AppUpdateRequiredForNewContent;

    /// <summary>Raised when new content is ready for the next start.</summary>
    public static event Action? DownloadProcessSucceeded;

    /// <summary>The address where content for this version is published; null when nobody publishes any.</summary>
    internal static string? ContentRoot => ServiceAddresses.Current.Published is { Length: > 0 } place ? $"{place}{AppVersion}/Desktop/" : null;

    public override void Start()
    {
        WQEngineNotifications.GameDidLoad += BundleDataManager.DownloadEarlier;
        if (DlcEnabled)
            WQEngineNotifications.GameDidLoad += WatchForContent;
    }

    /// <summary>Downloads new content, which the next start will show. The callback is also called when no server answers.</summary>
    public static void DownloadLatestContentCore(Action<DownloadResult> callback) => CoroutineHelper.Instance.StartRoutine(Check(callback));

    /// <summary>Compares the content with the hash in the file's name. A name without a hash is always accepted.</summary>
    internal static bool IsWhole(string name, byte[] bytes) =>
        WQAssetManifest.StripHashIfPresent(name) == name || name.Contains(Convert.ToHexString(MD5.HashData(bytes)), StringComparison.OrdinalIgnoreCase);

    internal static bool Write(string folder, string name, byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(folder);
            AtomicFile.Write(Path.Combine(folder, name), bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The content file {name} cannot be written: {e.Message}");
            return false;
        }
    }

    private void WatchForContent() => StartRoutine(DownloadLatestContent());

    private static IEnumerator DownloadLatestContent()
    {
        var period = WQProtoDatabase.GetSetting("DLCCheckPeriodInSeconds") is { } setting ? (int)setting : CheckPeriod;
        while (true)
        {
            var next = Clock.RealTime + period;
            yield return Check(static _ => { });
            while (Clock.RealTime < next)
                yield return Wait.RealSeconds(1f);
        }
    }

    private static IEnumerator Check(Action<DownloadResult> callback)
    {
        // Two checks at once would write the same files, and new files would be deleted while the proven content is being kept.
        while (isChecking.Value || !keeping.Value.IsCompleted)
            yield return null;
        isChecking.Value = true;
        var result = new StrongBox<DownloadResult>(DownloadResult.DownloadFailed);
        try
        {
            yield return Fetch(result);
        }
        finally
        {
            // Also runs when the game restarts in the middle of a check.
            isChecking.Value = false;
        }
        if (result.Value == DownloadResult.AppUpdateRequired)
            AppUpdateRequiredForNewContent?.Invoke();
        else if (result.Value == DownloadResult.NewContentDownloaded)
            DownloadProcessSucceeded?.Invoke();
        callback(result.Value);
    }

    private static IEnumerator Fetch(StrongBox<DownloadResult> result)
    {
        if (ContentRoot is not { } root)
            yield break;
        var cacheBuster = SavedValue.Read(WQVRuntime.Values, "DLCUseCacheBuster", true) ? $"?t={Rng.Range(0, int.MaxValue)}" : "";
        var request = Ask(root + "manifest" + cacheBuster, ManifestPatience);
        while (!request.isDone)
            yield return null;
        if (request.response is not { status: < FirstError } answer || WQAssetManifest.ParseOrNull(answer.Text) is not { } manifest || !HasPlainNames(manifest))
            yield break;
        if (IsRefused(manifest))
        {
            result.Value = DownloadResult.AlreadyHaveLatestContent;
            yield break;
        }
        var isNew = false;
        var missing = manifest.AllLoadableFiles
            .Where(static name => !File.Exists(CachePath(name)) && !File.Exists(Path.Combine(InstallationFolder, name)))
            .ToList();
        foreach (var name in missing)
        {
            request = Ask(root + name);
            while (!request.isDone)
                yield return null;
            if (request.response is not { status: < FirstError } file || !IsWhole(name, file.Bytes))
            {
                Log.Warning($"The content file {name} did not arrive");
                QX.Vdk.QXDebug.SplunkLogSampled($"Could not download {name} for manifest {manifest.BuildTime}", "DlcDownloadFailure");
                yield break;
            }
            var write = Task.Run(() => Write(name, file.Bytes));
            yield return Background.Wait(write);
            if (!write.Result)
                yield break;
            isNew = true;
        }
        if (!Write(Path.GetFileName(ManifestPathDLC), Encoding.UTF8.GetBytes(manifest.ToString())))
            yield break;
        judged.Value.Remove(manifest.BuildTime);
        result.Value = manifest.AppVersionRequiredByDLC > AppVersion ? DownloadResult.AppUpdateRequired
            : isNew ? DownloadResult.NewContentDownloaded : DownloadResult.AlreadyHaveLatestContent;
    }

    private static HTTP.Request Ask(string address, float patience = FilePatience)
    {
        var request = new HTTP.Request("GET", address) { patience = patience, lowPriority = true };
        request.Send();
        return request;
    }

    private static bool Write(string name, byte[] bytes) => Write(BundleCachingPath, name, bytes);
}
