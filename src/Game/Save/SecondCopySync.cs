namespace Shopvane;

/// <summary>
/// Keeps a second copy of the game at the storage service, where the player's other computers find it and go on with it. The player is only asked which game
/// stays if each has something that the other lacks.
/// </summary>
public sealed class SecondCopySync(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null)
    : PlovCloudSync(playerIdPredicate, blobType, localBlobStore, idTracker)
{
    private const float SecondsOfPatience = 5f;

    private static readonly KeptNumber<long> storedAt = new("SecondCopyStoredAt");

    private byte[]? stored;

    /// <summary>When the service last stored a save, in Unix seconds; 0 for never.</summary>
    public static long StoredAt => storedAt.Value;

    /// <summary>Whether a save is being uploaded.</summary>
    public bool IsStoring { get; private set; }

    /// <summary>Whether the last exchange failed, because the service was out of reach or refused it.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Whether saves can be exchanged: nothing holds them back, and the service is there and knows the player.</summary>
    public bool IsReady => !IsHeld && MobileStorageManager.Instance is { IsInitialized: true } && PlayerId != "0";

    /// <summary>Goes on with the copy if another computer has played on. A slow service can't hold up the start: the player is asked later.</summary>
    public override void StartupSync(SyncResultHandler callback)
    {
        if (!IsReady || !TryReadLocalBlob())
        {
            base.StartupSync(callback);
            return;
        }
        if (LocalBlobStore.CompressedContents is null)
            InvalidateCASAndIdTracker();
        var isAwaited = true;
        MobileStorageManager.Instance!.StartRoutine(LosePatience());
        Download((_, remote) =>
        {
            if (!isAwaited)
                return;
            isAwaited = false;
            if (remote is null || Version == KnownVersion)
                callback(SyncResult.NoActionTaken, null);
            else
                Compare(remote, callback);
        });

        IEnumerator LosePatience()
        {
            yield return Wait.RealSeconds(SecondsOfPatience);
            if (!isAwaited)
                yield break;
            isAwaited = false;
            callback(SyncResult.StorageError, null);
        }
    }

    public override void NormalSync(SyncResultHandler callback)
    {
        if (IsReady)
            Store(callback, () => HandleCASFailure(Note(callback)));
        else
            base.NormalSync(callback);
    }

    /// <summary>The player has seen what the service holds and wants this save to replace it.</summary>
    protected override void KeepLocalBlob(SyncResultHandler callback)
    {
        if (LocalBlobStore.CompressedContents is { } contents && CloudSyncInfo.Read(contents) is null)
        {
            // The copy may be all that is left of the game. The player is asked once the damaged save is out of the way.
            callback(SyncResult.NoActionTaken, null);
            return;
        }
        KnownVersion = Version;
        Store(callback, () => Note(callback)(SyncResult.StorageError, null));
    }

    private void Store(SyncResultHandler callback, Action onRefused)
    {
        if (!TryReadLocalBlob() || LocalBlobStore.CompressedContents is not { } contents || contents.AsSpan().SequenceEqual(stored))
        {
            callback(SyncResult.NoActionTaken, null);
            return;
        }
        IsStoring = true;
        if (IDTracker is { } tracker && CloudSyncInfo.Read(contents)?.UniqueID is { } id)
        {
            // The disk may have refused a later save, whose id the tracker holds.
            tracker.IDToUseOnNextUpload = id;
            tracker.AddNextUploadToHistory();
        }
        Version = KnownVersion;
        Upload(result =>
        {
            IsStoring = false;
            if (result == StorageResult.OperationFailure)
            {
                onRefused();
                return;
            }
            if (result == StorageResult.Success)
            {
                stored = contents;
                storedAt.Value = Clock.UnixNow;
            }
            Complete(Note(callback), result == StorageResult.Success ? SyncResult.Uploaded : SyncResult.StorageError);
        });
    }

    private SyncResultHandler Note(SyncResultHandler callback) => (result, extra) =>
    {
        HasFailed = result is SyncResult.StorageError or SyncResult.AppVersionError or SyncResult.DlcVersionError or SyncResult.COPPAError;
        callback(result, extra);
    };
}
