namespace Shopvane;

/// <summary>Lets the player choose between the save on this computer and its copy.</summary>
public class PlovCloudSync(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null)
    : WQCloudSyncV2(playerIdPredicate, blobType, localBlobStore, idTracker)
{
    private const string kBlobChooserHeaderKey = "BLOBCHOOSER";

    /// <summary>Ids of the saves that were sent from this computer. An experiment can do without them for the rest of the session.</summary>
    public override UniqueIDTracker? IDTracker
    {
        get
        {
            if (base.IDTracker is not null && ExperimentManager.GetExperimentVariant("shopm_disable_id_tracker") == 1)
                base.IDTracker = null;
            return base.IDTracker;
        }
    }

    public override WQCloudSyncV2 New(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null) =>
        new PlovCloudSync(playerIdPredicate, blobType, localBlobStore, idTracker);

    protected override void ShowManualResolveDialog(CloudSyncInfo remoteInfo, CloudSyncInfo localInfo, byte[] remoteCompressedBlob, SyncResultHandler callback)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<PlovCloudSyncResolveDialog>() is not { } dialog)
        {
            SwitchOff(callback, SyncResult.Disabled);
            return;
        }
        dialog.Unanswered = () => callback(SyncResult.StorageError, null);
        dialog.DisplayLocalVsRemoteOptions(localInfo, remoteInfo, keepsLocal =>
        {
            AddHeader(kBlobChooserHeaderKey, Describe(localInfo, remoteInfo, keepsLocal));
            if (keepsLocal)
                KeepLocalBlob(callback);
            else
                KeepRemoteBlob(remoteCompressedBlob, callback);
        });
    }

    /// <summary>Describes the player's choice for the service: which save, and whether it has more or less experience than the other.</summary>
    private static string Describe(CloudSyncInfo local, CloudSyncInfo remote, bool keepsLocal)
    {
        var (chosen, other) = keepsLocal ? (local, remote) : (remote, local);
        var comparison = chosen.XP > other.XP ? "MORE" : chosen.XP < other.XP ? "LESS" : "SAME";
        return $"CHOSE_{(keepsLocal ? "LOCAL" : "REMOTE")}_{comparison} Local [level:{local.Level}, xp:{local.XP}, lastPlayed:{local.LastPlayed}]"
            + $" Remote [level:{remote.Level}, xp:{remote.XP}, lastPlayed:{remote.LastPlayed}]";
    }
}
