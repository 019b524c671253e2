namespace Shopvane;

/// <summary>
/// Keeps a second copy of the game at the storage service. Who plays on another computer as well finds it there, and nothing takes the
/// place of a save before the player has chosen it.
/// </summary>
public sealed class SecondCopySync(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null)
    : PlovCloudSync(playerIdPredicate, blobType, localBlobStore, idTracker)
{
    private const float SecondsOfPatience = 5f;

    private static readonly KeptNumber<long> storedAt = new("SecondCopyStoredAt");

    private byte[]? stored;

    /// <summary>When the service took the latest save, in Unix seconds; 0 for never.</summary>
    public static long StoredAt => storedAt.Value;

    /// <summary>A save is on its way.</summary>
    public bool IsStoring { get; private set; }

    /// <summary>The last try found no service, or was refused.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>There is a service, and the player is known to it.</summary>
    public bool IsReady => !IsHeld && MobileStorageManager.Instance is { IsInitialized: true } && PlayerId != "0";

    /// <summary>Asks at once when another computer was the last to play. A slow service is not waited for: the question then comes in play.</summary>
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

    /// <summary>The player knows what the service holds and wants it replaced.</summary>
    protected override void KeepLocalBlob(SyncResultHandler callback)
    {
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
        IDTracker?.AddNextUploadToHistory();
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
