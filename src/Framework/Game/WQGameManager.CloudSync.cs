namespace Shopvane;

public partial class WQGameManager
{
    private const double SecondsBetweenSyncs = 45.0, SecondsOfReturn = 5.0;

    private readonly List<WQCloudSyncV2> customCloudSyncs = [];

    // In real time, so that no copy has to wait after the clock is set back, as at the end of summer time.
    private double nextCloudSync;

    // Set by the first save of the session: before that there is nothing new to upload.
    private bool enablePeriodicCloudSync;
    private bool cloudSyncBusy;

    // Set after an extra blob found no service or was refused: it is then the saved game's turn.
    private bool isOwnCloudSyncNext;

    private IDisposable? cloudSyncDisableHandle;

    // Until then, a minimised game that comes back is compared with its copy as at the start: another computer may have gone on with it.
    private double returnEnd;

    /// <summary>Raised when the copy elsewhere holds the latest save.</summary>
    public event Action? CloudSyncUploadedSuccessfully;

    /// <summary>Whether nobody has gone on with the saved game here: it wasn't read yet, or the player is just coming back to a minimised game.</summary>
    public static bool IsSaveUntouched => IsSaveUnread || Instance!.IsReturning;

    /// <summary>Keeps the saved game and its copy elsewhere in sync; null when there is no copy.</summary>
    [Runtime] public WQCloudSyncV2? CloudSyncInstance { get; set; }

    /// <summary>Set when this run doesn't have the player's whole game, which then must not replace the copy.</summary>
    private bool CloudSyncDisabled
    {
        set
        {
            cloudSyncDisableHandle?.Dispose();
            cloudSyncDisableHandle = value ? CloudSyncInstance?.AddDisabler() : null;
        }
    }

    private bool IsReturning => Clock.RealTime < returnEnd;

    private bool IsCloudSyncDue =>
        enablePeriodicCloudSync
        && !cloudSyncBusy
        && cloudSyncDisableHandle == null
        && activeSaveProcess == null
        && !VisitMode
        && Clock.RealTime >= nextCloudSync;

    /// <summary>The number of extra blobs that still have to be compared.</summary>
    public static int WaitingCloudSyncs => Instance?.customCloudSyncs.Count ?? 0;

    /// <summary>Compares the saved game with its copy as soon as possible. If another blob is given, it comes first.</summary>
    public static void CloudSyncNow(WQCloudSyncV2? customSync = null)
    {
        if (Instance == null)
            return;
        if (customSync != null)
            Instance.customCloudSyncs.Add(customSync);
        Instance.nextCloudSync = Clock.RealTime;
    }

    /// <summary>
    /// Lets the last save before the game ends or is minimised go to the copy once it is written, as the player may go on at another computer. The next frame
    /// or the next start finds out whether it has arrived.
    /// </summary>
    private void PlanLastSync()
    {
        nextCloudSync = Clock.RealTime;
        isOwnCloudSyncNext = true;
    }

    /// <summary>Finishes the save of a game that was minimised, and sends it.</summary>
    private void StepInPause()
    {
        StepSave();
        StepCloudSync();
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
            // Some managers have already read the preferences of the old game.
            Reload(isAnew: true);
            while (true)
                yield return null;
        }
        // The game on this computer can still be played, and the copy is left alone.
        if (answer is (SyncResult.AppVersionError or SyncResult.DlcVersionError, _))
            yield return WQSystemMessageManager.ShowSystemMessage(VLoc.T("Dialogs", "SecondCopy_Newer") ?? "", block: false, 0);
    }

    private void StepCloudSync()
    {
        if (CloudSyncInstance is not { } own || !IsCloudSyncDue)
            return;
        cloudSyncBusy = true;
        nextCloudSync = Clock.RealTime + SecondsBetweenSyncs;
        if (IsReturning)
        {
            own.StartupSync((result, _) =>
            {
                (returnEnd, nextCloudSync) = (0.0, Clock.RealTime);
                EndCloudSync(own, result);
            });
            return;
        }
        var sync = isOwnCloudSyncNext ? own : customCloudSyncs.FirstOrDefault() ?? own;
        sync.NormalSync((result, _) => EndCloudSync(sync, result));
    }

    private void EndCloudSync(WQCloudSyncV2 sync, SyncResult result)
    {
        cloudSyncBusy = false;
        isOwnCloudSyncNext = false;
        if (customCloudSyncs.Remove(sync))
        {
            // It is tried again until it has an answer, but the saved game doesn't wait for that.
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
                // The game that is being played is no longer the player's, and must not overwrite the one that was downloaded.
                DropStepwiseSave();
                entitiesLoaded = false;
                Reload(isAnew: true);
                break;
            case SyncResult.Uploaded:
                CloudSyncUploadedSuccessfully?.Invoke();
                break;
        }
    }
}
