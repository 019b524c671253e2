using QX.Vdk;

namespace Shopvane;

public delegate void SyncResultHandler(SyncResult result, object? extraData);

/// <summary>
/// Keeps a save in step with its copy at the storage service. When that happens is up to those who derive from it: here both exchanges
/// are switched off. A version number tells whether somebody else has written the copy; the one that this computer knows outlives the game.
/// </summary>
public partial class WQCloudSyncV2
{
    private readonly Func<string> playerIdPredicate;

    private int disablers;

    /// <param name="playerIdPredicate">Asked anew each time: another player may have signed in.</param>
    /// <param name="blobType">The copy's name at the service.</param>
    /// <param name="localBlobStore">The save on this computer.</param>
    /// <param name="idTracker">Remembers which saves came from here.</param>
    public WQCloudSyncV2(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null)
    {
        (this.playerIdPredicate, BlobType, LocalBlobStore, IDTracker) = (playerIdPredicate, blobType, localBlobStore, idTracker);
        WQBlobIO.OnLocalBackupRestored += InvalidateCASAndIdTracker;
    }

    /// <summary>Raised when the periodic exchange had its turn and did nothing, because it is switched off.</summary>
    public event Action? NormalSyncDisabledEvent;

    public string BlobType { get; }

    public IWQLocalBlobStorage LocalBlobStore { get; }

    public virtual UniqueIDTracker? IDTracker { get; protected set; }

    public string PlayerId => playerIdPredicate();

    /// <summary>Somebody holds a handle of <see cref="AddDisabler"/>.</summary>
    protected bool IsHeld => disablers > 0;

    /// <summary>The version of the copy that this computer has seen and agreed to.</summary>
    protected string KnownVersion
    {
        get => Prefs.GetString(CasKey);
        set => Prefs.SetString(CasKey, value);
    }

    /// <summary>The version that the next upload says it replaces.</summary>
    protected string Version
    {
        get => MobileStorageManager.Instance?.GetCAS(PlayerId, BlobType) ?? "";
        set => MobileStorageManager.Instance?.RecordCAS(PlayerId, BlobType, value);
    }

    private string CasKey => $"CasKey_{PlayerId}_{BlobType}";

    /// <summary>Another one of the same kind.</summary>
    public virtual WQCloudSyncV2 New(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null) =>
        new(playerIdPredicate, blobType, localBlobStore, idTracker);

    /// <summary>Before the save is read.</summary>
    public virtual void StartupSync(SyncResultHandler callback) => Complete(callback, SyncResult.Disabled);

    /// <summary>From time to time in play.</summary>
    public virtual void NormalSync(SyncResultHandler callback)
    {
        Complete(callback, SyncResult.Disabled);
        NormalSyncDisabledEvent?.Invoke();
    }

    /// <summary>Nothing is exchanged until the handle is let go.</summary>
    public IDisposable AddDisabler() => new WQDisposableRefCounter(() => disablers++, () => disablers--);

    /// <summary>The save here is no longer the one that the copy was made from: whichever is better, only the player can say.</summary>
    public void InvalidateCASAndIdTracker()
    {
        Version = KnownVersion = "";
        IDTracker?.Purge();
    }

    /// <summary>Ends each exchange. What the service holds counts as seen, unless the exchange failed.</summary>
    protected void Complete(SyncResultHandler callback, SyncResult result, object? extraData = null)
    {
        if (result is not (SyncResult.StorageError or SyncResult.Disabled))
        {
            KnownVersion = Version;
            Prefs.Save();
        }
        callback(result, extraData);
    }
}
