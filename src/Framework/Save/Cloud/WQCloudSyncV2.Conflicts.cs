using QX.Vdk;

namespace Shopvane;

public partial class WQCloudSyncV2
{
    /// <summary>Compares the save here with a copy that may be another game, and decides which of them stays.</summary>
    public void HandleCASFailure(SyncResultHandler callback)
    {
        var before = Version;
        Download((_, remote) =>
        {
            if (remote is null)
            {
                Version = before;
                Complete(callback, SyncResult.StorageError);
            }
            else
                Compare(remote, callback);
        });
    }

    /// <summary>Goes on with the save on this computer.</summary>
    protected virtual void KeepLocalBlob(SyncResultHandler callback) => NormalSync(callback);

    /// <summary>Goes on with the copy. The save that was here stays beside it under another name.</summary>
    protected void KeepRemoteBlob(byte[] remoteCompressedBlob, SyncResultHandler callback)
    {
        if (!LocalBlobStore.SetAside("replaced"))
        {
            Complete(callback, SyncResult.StorageError);
            return;
        }
        Take(remoteCompressedBlob, callback);
    }

    /// <summary>Lets the player choose. Derived classes show the dialog.</summary>
    protected virtual void ShowManualResolveDialog(
        CloudSyncInfo remoteInfo, CloudSyncInfo localInfo, byte[] remoteCompressedBlob, SyncResultHandler callback) { }

    /// <summary>If support has repaired the copy, it wins. False when the counters are equal and decide nothing.</summary>
    protected virtual bool HandleAdminModificationCounterDifference(
        CloudSyncInfo remoteInfo, CloudSyncInfo localInfo, byte[] remoteCompressedBlob, SyncResultHandler callback)
    {
        if (remoteInfo.AdminModificationCounter == localInfo.AdminModificationCounter)
            return false;
        if (remoteInfo.AdminModificationCounter > localInfo.AdminModificationCounter && remoteInfo.IsBehind(localInfo))
            // No player loses progress without being asked.
            ShowManualResolveDialog(remoteInfo, localInfo, remoteCompressedBlob, callback);
        else if (remoteInfo.AdminModificationCounter > localInfo.AdminModificationCounter)
        {
            Log.Info("HandleModifcationCounterDifference: Remote admin counter is greater.");
            KeepRemoteBlob(remoteCompressedBlob, callback);
        }
        else
            KeepLocalBlob(callback);
        return true;
    }

    protected void Compare(byte[] remote, SyncResultHandler callback)
    {
        if (LocalBlobStore.CompressedContents.AsSpan().SequenceEqual(remote))
            Complete(callback, SyncResult.NoActionTaken);
        else
            ResolveConflict(remote, callback);
    }

    /// <summary>Stops syncing for the rest of this run. The next run compares again.</summary>
    protected void SwitchOff(SyncResultHandler callback, SyncResult result, object? extraData = null)
    {
        InvalidateCASAndIdTracker();
        AddDisabler();
        Complete(callback, result, extraData);
    }

    private void ResolveConflict(byte[] remote, SyncResultHandler callback)
    {
        if (CloudSyncInfo.Read(remote) is not { } remoteInfo)
        {
            // The copy is no readable save, so the next upload may replace it.
            KnownVersion = Version;
            Complete(callback, SyncResult.StorageError);
            return;
        }
        var localInfo = CloudSyncInfo.Read(LocalBlobStore.CompressedContents) ?? new CloudSyncInfo();
        // A player who already has a game here may go on with it.
        WQSystemMessageManager.COPPAFlag = remoteInfo.COPPAFlag && !LocalBlobStore.IsValid();
        if (remoteInfo.COPPAFlag)
            SwitchOff(callback, SyncResult.COPPAError, true);
        else if (remoteInfo.RequiredAppVersion > QXConstants.AppVersionRequiredByCloudSync)
            SwitchOff(callback, SyncResult.AppVersionError, remoteInfo.RequiredAppVersion);
        else if (remoteInfo.RequiredDlcVersion > (int)WQProtoDatabase.GetSetting("DataVersion")
            || !remoteInfo.VerifyRequiredFilesExistInManifest(WQAssetManager.LoadedManifest))
            SwitchOff(callback, SyncResult.DlcVersionError, remoteInfo.RequiredDlcVersion);
        else if (HandleAdminModificationCounterDifference(remoteInfo, localInfo, remote, callback))
            return;
        else if (IDTracker is { } tracker && (remoteInfo.UniqueID is { } id && tracker.History.Contains(id) || localInfo.Continues(remoteInfo)))
            KeepLocalBlob(callback);
        else if (WQGameManager.IsSaveUntouched && remoteInfo.Continues(localInfo))
            // Once the game has begun, it has gone on from the save here as well.
            Take(remote, callback);
        else
            ShowManualResolveDialog(remoteInfo, localInfo, remote, callback);
    }
}
