namespace Shopvane;

/// <summary>
/// Compares the save on this computer with that of another account, once, after the player has signed in there. Nothing is uploaded: whatever the player
/// chooses becomes the save of this computer.
/// </summary>
public sealed class PlovCloudSyncPlayerIdConflict(
    Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null)
    : PlovCloudSync(playerIdPredicate, blobType, localBlobStore, idTracker)
{
    /// <summary>After this many failed downloads the other account counts as one without a copy, until the next start.</summary>
    private const int MostTries = 3;

    /// <summary>
    /// Holds an account and the id under which it was played before, until the player has chosen a game. Once the account has changed hands, nothing else leads
    /// to the other one.
    /// </summary>
    private const string Offered = "SecondCopyOffered";

    private long? preservedAdminModificationCounter;
    private int tries;

    /// <summary>Notes whose account is about to come to this player: the answer may get lost, or the game be closed.</summary>
    public static void Note(long account, string player) => Prefs.SetString(Offered, $"{account} {player}");

    /// <summary>Lets the player choose between the game here and the one that was noted for an account, unless that is done.</summary>
    public static void Offer(long account)
    {
        if (Prefs.GetString(Offered).Split(' ') is not [var noted, var player] || noted != $"{account}")
            PrivateFolders.Owner = $"{account}";
        else if (WQGameManager.WaitingCloudSyncs == 0)
            WQGameManager.CloudSyncNow(new PlovCloudSyncPlayerIdConflict(() => player, "v2", new WQBlobIO()));
    }

    public override WQCloudSyncV2 New(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null) =>
        new PlovCloudSyncPlayerIdConflict(playerIdPredicate, blobType, localBlobStore, idTracker);

    public override void NormalSync(SyncResultHandler callback)
    {
        tries++;
        Look((result, extra) =>
        {
            if (result is SyncResult.Uploaded or SyncResult.Downloaded or SyncResult.NoActionTaken)
            {
                var account = Prefs.GetString(Offered).Split(' ')[0];
                if (result == SyncResult.Downloaded)
                    PrivateFolders.ChangeFor(account);
                PrivateFolders.Owner = account;
                Prefs.DeleteKey(Offered);
            }
            callback(result == SyncResult.StorageError && tries >= MostTries ? SyncResult.NoActionTaken : result, extra);
        });
    }

    /// <summary>The counters of two accounts can't be compared, so they never decide which save stays.</summary>
    protected override bool HandleAdminModificationCounterDifference(
        CloudSyncInfo remoteInfo, CloudSyncInfo localInfo, byte[] remoteCompressedBlob, SyncResultHandler callback)
    {
        if (SavedValue.Read(WQVRuntime.Current, "AbsorbAdminModificationCounterDifference", false)
            && remoteInfo.AdminModificationCounter > localInfo.AdminModificationCounter)
            preservedAdminModificationCounter = remoteInfo.AdminModificationCounter;
        return false;
    }

    protected override void KeepLocalBlob(SyncResultHandler callback)
    {
        if (preservedAdminModificationCounter is { } counter && TryReadLocalBlob())
            Preserve(counter);
        preservedAdminModificationCounter = null;
        Complete(callback, SyncResult.Uploaded);
    }

    private void Look(SyncResultHandler callback)
    {
        if (!LocalBlobStore.IsValid())
            Complete(callback, SyncResult.NoActionTaken);
        else if (TryReadLocalBlob())
            HandleCASFailure(callback);
        else
            Complete(callback, SyncResult.StorageError);
    }

    private void Preserve(long counter)
    {
        if (LocalBlobStore.CompressedContents is not { } contents || Json.ReadMap(WQBlobIO.Decompress(contents)) is not { } saved
            || (saved.GetValueOrDefault("MetaData") as OrderedMap)?.GetValueOrDefault("CloudSyncInfo") is not OrderedMap info)
            return;
        info["AdminModificationCounter"] = counter;
        LocalBlobStore.CompressedContents = null;
        LocalBlobStore.Contents = Json.Write(saved);
        LocalBlobStore.WriteContentsToLocalStorageImmediate();
    }
}
