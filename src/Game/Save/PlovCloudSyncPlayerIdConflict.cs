using System.Text;
using QX.Vdk;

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
    /// The beginning of a name among the secrets, which ends with an account's number. It holds the id of the player who had the account before, until the
    /// player here has chosen one of the two games: nothing else leads to the other one.
    /// </summary>
    private const string Offered = "SecondCopyOffered";

    /// <summary>
    /// A preference in a game that was taken over here, until it has begun: the number of its account. As a part of that game, it is on the disk exactly
    /// if the game is.
    /// </summary>
    private const string Taken = "TakenOverFor";

    private long? preservedAdminModificationCounter;
    private int tries;

    /// <summary>The account to which the other game belongs. Once the player has signed out, nobody is asked any more: the next one has another game.</summary>
    public required QXUsersession Account { get; init; }

    /// <summary>
    /// Notes whose account is about to come to this player: the answer may get lost, or the game be closed. Preferences would reach the disk too late, after
    /// the account has changed hands.
    /// </summary>
    public static void Note(long account, string player) => Secrets.Set(Offered + account, player);

    /// <summary>Lets the player choose between the game here and the one that was noted for an account, unless that is done.</summary>
    public static void Offer(QXUsersession account)
    {
        var name = Offered + account.Qid;
        // Earlier versions kept the note among the preferences.
        if ((Secrets.Get(name) ?? Prefs.GetString(name)) is { Length: > 0 } player)
            WQGameManager.CloudSyncNow(new PlovCloudSyncPlayerIdConflict(() => player, "v2", new WQBlobIO()) { Account = account });
        else
            PrivateFolders.Owner = $"{account.Qid}";
    }

    /// <summary>
    /// Gives the player of a game that was just taken over their own folders, in case the program was killed before it had noted them. Call this before
    /// anything reads these folders.
    /// </summary>
    public static void FinishTaking()
    {
        if (Prefs.GetString(Taken) is not { Length: > 0 } account)
            return;
        PrivateFolders.ChangeFor(account);
        Secrets.Set(Offered + account, "");
        Prefs.DeleteKey(Taken);
    }

    public override WQCloudSyncV2 New(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null) =>
        new PlovCloudSyncPlayerIdConflict(playerIdPredicate, blobType, localBlobStore, idTracker) { Account = Account };

    public override void NormalSync(SyncResultHandler callback)
    {
        tries++;
        if (!TryReadLocalBlob())
            Complete(End, SyncResult.StorageError);
        else if (LocalBlobStore.CompressedContents is null)
            // There is no game here yet. The question stays open until the next start.
            callback(SyncResult.NoActionTaken, null);
        else
            Download((_, remote) =>
            {
                if (!QXUsersessionManager.Holds(Account))
                    callback(SyncResult.NoActionTaken, null);
                else if (remote is null)
                    Complete(End, SyncResult.StorageError);
                else
                    Compare(remote, End);
            });

        void End(SyncResult result, object? extra)
        {
            if (result is SyncResult.Uploaded or SyncResult.Downloaded or SyncResult.NoActionTaken)
            {
                var account = $"{Account.Qid}";
                if (result == SyncResult.Downloaded)
                    PrivateFolders.ChangeFor(account);
                PrivateFolders.Owner = account;
                Secrets.Set(Offered + account, "");
            }
            callback(result == SyncResult.StorageError && tries >= MostTries ? SyncResult.NoActionTaken : result, extra);
        }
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

    protected override void Take(byte[] content, SyncResultHandler callback)
    {
        if (Json.ReadMap(WQBlobIO.Decompress(content)) is { } saved
            && (saved.GetValueOrDefault("MetaData") as OrderedMap)?.GetValueOrDefault("Preferences") is OrderedMap preferences)
        {
            preferences[Taken] = $"{Account.Qid}";
            content = Zip.Compress(Encoding.UTF8.GetBytes(Json.Write(saved)));
        }
        base.Take(content, callback);
    }

    protected override void KeepLocalBlob(SyncResultHandler callback)
    {
        if (preservedAdminModificationCounter is { } counter && TryReadLocalBlob())
            Preserve(counter);
        preservedAdminModificationCounter = null;
        Complete(callback, SyncResult.Uploaded);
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
