namespace Shopvane;

public partial class WQGameManager
{
    private const double SecondsBetweenSyncs = 45.0;

    private readonly List<WQCloudSyncV2> customCloudSyncs = [];

    // In real time: a clock that is set back, as at the end of summer time, keeps no copy waiting.
    private double nextCloudSync;

    // Only after the first save of the session: before that there is nothing new to tell.
    private bool enablePeriodicCloudSync;
    private bool cloudSyncBusy;

    // After another blob that found no service, or was refused.
    private bool isOwnCloudSyncNext;

    private IDisposable? cloudSyncDisableHandle;

    /// <summary>The copy elsewhere holds the latest save.</summary>
    public event Action? CloudSyncUploadedSuccessfully;

    /// <summary>Exchanges the save with its copy elsewhere; may be absent.</summary>
    [Runtime] public WQCloudSyncV2? CloudSyncInstance { get; set; }

    /// <summary>This run's game is not the player's whole game: it must not replace the copy.</summary>
    private bool CloudSyncDisabled
    {
        set
        {
            cloudSyncDisableHandle?.Dispose();
            cloudSyncDisableHandle = value ? CloudSyncInstance?.AddDisabler() : null;
        }
    }

    private bool IsCloudSyncDue =>
        enablePeriodicCloudSync
        && !cloudSyncBusy
        && cloudSyncDisableHandle == null
        && activeSaveProcess == null
        && !VisitMode
        && Clock.RealTime >= nextCloudSync;

    /// <summary>Comparisons that are still to come.</summary>
    public static int WaitingCloudSyncs => Instance?.customCloudSyncs.Count ?? 0;

    /// <summary>Has the exchange run as soon as it may, with another blob first if one is given.</summary>
    public static void CloudSyncNow(WQCloudSyncV2? customSync = null)
    {
        if (Instance == null)
            return;
        if (customSync != null)
            Instance.customCloudSyncs.Add(customSync);
        Instance.nextCloudSync = Clock.RealTime;
    }

    private IEnumerator StartCloudSync()
    {
        CloudSyncDisabled = CorruptBlobDetected;
        if (CloudSyncInstance is not { } sync || VisitMode)
            yield break;
        (SyncResult Result, object? Extra)? answer = null;
        sync.StartupSync((result, extra) => answer = (result, extra));
        while (answer is null)
            yield return null;
        if (answer is (SyncResult.Downloaded, _))
        {
            // Some managers have looked at the other game's preferences already.
            Reload();
            while (true)
                yield return null;
        }
        // The game here can be played all the same, and the copy is left alone.
        if (answer is (SyncResult.AppVersionError, _))
            yield return WQSystemMessageManager.ShowSystemMessage(VLoc.T("Dialogs", "SecondCopy_Newer") ?? "", false, 0);
    }

    private void StepCloudSync()
    {
        if (CloudSyncInstance is not { } own || !IsCloudSyncDue)
            return;
        cloudSyncBusy = true;
        nextCloudSync = Clock.RealTime + SecondsBetweenSyncs;
        var sync = isOwnCloudSyncNext ? own : customCloudSyncs.FirstOrDefault() ?? own;
        sync.NormalSync((result, _) => EndCloudSync(sync, result));
    }

    private void EndCloudSync(WQCloudSyncV2 sync, SyncResult result)
    {
        cloudSyncBusy = false;
        isOwnCloudSyncNext = false;
        if (customCloudSyncs.Remove(sync))
        {
            // Until it has told what there is to tell, it is tried again, but nobody waits for that.
            if (result is SyncResult.StorageError or SyncResult.Disabled)
            {
                customCloudSyncs.Add(sync);
                isOwnCloudSyncNext = true;
            }
            nextCloudSync = Clock.RealTime;
        }
        switch (result)
        {
            case SyncResult.Downloaded:
                // What is being played is no longer the player's game, and must not be written over it.
                DropStepwiseSave();
                entitiesLoaded = false;
                Reload();
                break;
            case SyncResult.Uploaded:
                CloudSyncUploadedSuccessfully?.Invoke();
                break;
        }
    }
}
