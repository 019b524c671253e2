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

    /// <summary>Holds the other player's id until this player has chosen. The account has changed hands by then, so nothing else leads there.</summary>
    private const string Offered = "SecondCopyOffered";

    private long? preservedAdminModificationCounter;
    private int tries;

    /// <summary>Lets the player choose between the game here and that of another player, if need be after a restart.</summary>
    public static void Offer(string player)
    {
        Prefs.SetString(Offered, player);
        OfferAgain();
    }

    /// <summary>Repeats the offer that the player hasn't answered, if there is one.</summary>
    public static void OfferAgain()
    {
        if (Prefs.GetString(Offered) is { Length: > 0 } player)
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
                Prefs.DeleteKey(Offered);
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
