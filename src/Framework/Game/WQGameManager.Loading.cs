namespace Shopvane;

public partial class WQGameManager
{
    private const float SecondsBetweenDownloads = 5f;

    private static readonly PerRun<bool> hasAskedForContent = new(static () => false);

    private bool isSaveRead;

    /// <summary>Whether the saved game hasn't been read yet, and can still be replaced.</summary>
    public static bool IsSaveUnread => Instance == null || !Instance.isSaveRead;

    private static ProtoMapZone? WholeMap => WQProtoDatabase.All<ProtoMapZone>().FirstOrDefault(static z => z.isEverything);

    /// <summary>Reads the saved game and hands out its data. The objects of the world follow once the game has loaded.</summary>
    public IEnumerator LoadUserBlob()
    {
        isSaveRead = true;
        if (DeviceInfo.Current.AppId == OldAppId)
            yield return MoveOverOldBlob();
        var blob = new WQBlobIO(BlobName);
        var reading = Task.Run(blob.ReadGame);
        yield return Background.Wait(reading);
        if (reading.Exception?.InnerException is IOException or UnauthorizedAccessException)
        {
            // Nothing is lost. The start begins again, and waits until the player's folder is back.
            Reload();
            while (true)
                yield return null;
        }
        limitedEntities.Clear();
        didHitBlobLoadLimit = missingEntities = false;
        var hasContent = false;
        try
        {
            hasContent = TakeUserBlob(blob, reading.Result);
        }
        catch (Exception e)
        {
            Log.Exception(e, "The saved game");
            StartOverFromBackup(blob);
        }
        // Either the game restarts or content is being downloaded: this start must not go on.
        while (!hasContent)
            yield return null;
    }

    /// <summary>Takes over the saved game; false when it needs content that is missing.</summary>
    private bool TakeUserBlob(WQBlobIO blob, OrderedMap? data)
    {
        var groups = EntitiesOf(data);
        if (data is not null)
        {
            UnloadedEntities = data.GetValueOrDefault("lostEntities") as OrderedMap;
            if (data.GetValueOrDefault("MetaData") is OrderedMap metaData && !TakeMetaData(metaData))
                return false;
        }
        else if (blob.IsLost)
        {
            // An unreadable save doesn't make a new player: the next save would overwrite what may still be rescued.
            throw new InvalidDataException("MarketRecord cannot be read");
        }
        // Neither a newcomer nor a player who starts over has a farm yet.
        if (groups.Count == 0)
            HudEntry.KeepsAll = false;
        if (WholeMap is { } zone)
            StartRoutine(WQEntityChunkManager.Initialize(zone.content, groups));
        else
            Log.Error("No map zone stands for the whole map: nothing can be loaded or saved");
        return true;
    }

    /// <summary>The records of a saved world, by bin.</summary>
    private static Dictionary<string, List<object?>?> EntitiesOf(OrderedMap? data) =>
        (data?.GetValueOrDefault("entities") as OrderedMap ?? []).ToDictionary(static bin => bin.Key, static bin => bin.Value as List<object?>);

    private bool TakeMetaData(OrderedMap metaData)
    {
        if (metaData.GetValueOrDefault("SavedAt") is long savedAt && savedAt <= Clock.UnixNow)
            TimeSinceLastPlayed = TimeSpan.FromSeconds(Clock.UnixNow - savedAt);
        if (CloudSyncInstance is not { } sync)
            return true;
        sync.DiagnosticBufferData = metaData.GetValueOrDefault("CloudDiag") as string;
        localCloudSyncInfo = new CloudSyncInfo();
        try
        {
            localCloudSyncInfo.LoadFromBlobMetadata(metaData);
            localCloudSyncInfo.NoteOpening();
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or OverflowException or InvalidCastException)
        {
            // It is only needed to compare two copies: the game itself can be played.
            Log.Error($"What the saved game tells about itself cannot be read: {e.Message}");
        }
        if (!WQAssetManager.DlcEnabled || localCloudSyncInfo.VerifyRequiredFilesExistInManifest(WQAssetManager.LoadedManifest))
            return true;
        CloudSyncDisabled = true;
        if (hasAskedForContent.Value)
        {
            // Objects without their content stay in the save until it is there again.
            Log.Warning("The saved game needs content that nobody has: it opens without");
            return true;
        }
        StartRoutine(LoadUserBlob_HandleMissingDLC());
        return false;
    }

    private void StartOverFromBackup(WQBlobIO blob)
    {
        // Only once: a backup that can be read but still fails here would restart the game over and over.
        if (!wasRestored && blob.Restore())
        {
            wasRestored = true;
            Reload();
            return;
        }
        blob.RemoveCorruptFiles();
        CloudSyncDisabled = true;
        CorruptBlobDetected = true;
        TellLostSave();
    }

    /// <summary>Tells the player that the save is lost, before a new shop can be seen. The retry begins that shop.</summary>
    private static void TellLostSave()
    {
        var dialog = WQGenericMultifunctionDialog.OpenLocalized("Error", "LocalBlobFatalError", "RetryButton");
        if (dialog == null)
            return;
        dialog.ShowCloseButton = false;
        dialog.SetButtonCallbacks([() =>
        {
            CorruptBlobDetected = false;
            Reload();
        }]);
    }

    /// <summary>Downloads the content that the save needs, then restarts the game, without that content if need be.</summary>
    private static IEnumerator LoadUserBlob_HandleMissingDLC()
    {
        var dialog = WQGenericMultifunctionDialog.Open(VLoc.T("Dialogs", "DLC_Title"), VLoc.T("Dialogs", "DLC_Required"));
        if (dialog != null)
        {
            dialog.ShowCloseButton = false;
            dialog.DismissOnAnyButton = false;
            dialog.DismissOnFocusOutside = false;
            dialog.SwitchToWaiting();
        }
        WQAssetManager.DownloadResult? result = null;
        WQAssetManager.DownloadLatestContentCore(r => result = r);
        yield return Wait.Until(() => result != null);
        if (result == WQAssetManager.DownloadResult.AppUpdateRequired)
        {
            if (dialog != null)
                dialog
                    .SetRawText(VLoc.T("Dialogs", "SystemMessage_ForceUpgrade_Title"), VLoc.T("Dialogs", "SystemMessage_ForceUpgrade_Description"), [])
                    .SwitchToWaitingWithoutSpinner();
            yield break;
        }
        hasAskedForContent.Value = true;
        if (result == WQAssetManager.DownloadResult.DownloadFailed)
            yield return Wait.RealSeconds(SecondsBetweenDownloads);
        Reload();
    }
}
