using QX.Vdk;

namespace Shopvane;

public partial class WQCloudSyncV2
{
    /// <summary>The copy may be another game than the one here: compares them, and settles which of them stays.</summary>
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

    /// <summary>Stays with the save here.</summary>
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

    /// <summary>Asks the player, who alone can know.</summary>
    protected virtual void ShowManualResolveDialog(
        CloudSyncInfo remoteInfo, CloudSyncInfo localInfo, byte[] remoteCompressedBlob, SyncResultHandler callback) { }

    /// <summary>Support may have mended the copy: then it wins. False when that decides nothing.</summary>
    protected virtual bool HandleAdminModificationCounterDifference(
        CloudSyncInfo remoteInfo, CloudSyncInfo localInfo, byte[] remoteCompressedBlob, SyncResultHandler callback)
    {
        if (remoteInfo.AdminModificationCounter == localInfo.AdminModificationCounter)
            return false;
        if (remoteInfo.AdminModificationCounter > localInfo.AdminModificationCounter && remoteInfo.IsBehind(localInfo))
            // Nobody loses what he has played for unasked.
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

    /// <summary>For the rest of this run. The next one compares anew.</summary>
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
            // Nothing can be lost by the next upload.
            KnownVersion = Version;
            Complete(callback, SyncResult.StorageError);
            return;
        }
        var localInfo = CloudSyncInfo.Read(LocalBlobStore.CompressedContents) ?? new CloudSyncInfo();
        // Whoever has a game of his own here goes on with it.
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
        else if (remoteInfo.UniqueID is { } id && IDTracker?.History.Contains(id) == true)
            KeepLocalBlob(callback);
        else
            ShowManualResolveDialog(remoteInfo, localInfo, remote, callback);
    }
}
