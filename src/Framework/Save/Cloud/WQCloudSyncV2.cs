using QX.Vdk;

namespace Shopvane;

public delegate void SyncResultHandler(SyncResult result, object? extraData);

/// <summary>
/// Keeps a save in sync with its copy at the storage service. Derived classes decide when that happens: here both kinds of sync are switched off. A
/// version number tells whether somebody else has written the copy; the one that this computer knows is kept after the game ends.
/// </summary>
public partial class WQCloudSyncV2
{
    private readonly Func<string> playerIdPredicate;

    private int disablers;

    /// <summary>Raised when a periodic sync was due, but did nothing because syncing is switched off.</summary>
    public event Action? NormalSyncDisabledEvent;

    /// <param name="playerIdPredicate">Called each time, because another player may have signed in.</param>
    /// <param name="blobType">The copy's name at the service.</param>
    /// <param name="localBlobStore">The save on this computer.</param>
    /// <param name="idTracker">Remembers which saves were sent from here.</param>
    public WQCloudSyncV2(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null)
    {
        this.playerIdPredicate = playerIdPredicate;
        BlobType = blobType;
        LocalBlobStore = localBlobStore;
        IDTracker = idTracker;
        WQBlobIO.OnLocalBackupRestored += InvalidateCASAndIdTracker;
    }

    public string BlobType { get; }

    public IWQLocalBlobStorage LocalBlobStore { get; }

    public virtual UniqueIDTracker? IDTracker { get; protected set; }

    public string PlayerId => playerIdPredicate();

    /// <summary>Whether somebody holds a handle of <see cref="AddDisabler"/>.</summary>
    protected bool IsHeld => disablers > 0;

    /// <summary>The latest version of the copy that this computer has seen and accepted.</summary>
    protected string KnownVersion
    {
        get => Prefs.GetString(CasKey);
        set => Prefs.SetString(CasKey, value);
    }

    /// <summary>The version that the next upload replaces.</summary>
    protected string Version
    {
        get => MobileStorageManager.Instance?.GetCAS(PlayerId, BlobType) ?? "";
        set => MobileStorageManager.Instance?.RecordCAS(PlayerId, BlobType, value);
    }

    private string CasKey => $"CasKey_{PlayerId}_{BlobType}";

    /// <summary>Makes another sync of the same class.</summary>
    public virtual WQCloudSyncV2 New(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorage localBlobStore, UniqueIDTracker? idTracker = null) =>
        new(playerIdPredicate, blobType, localBlobStore, idTracker);

    /// <summary>Syncs before the save is read.</summary>
    public virtual void StartupSync(SyncResultHandler callback) => Complete(callback, SyncResult.Disabled);

    /// <summary>Syncs from time to time during play.</summary>
    public virtual void NormalSync(SyncResultHandler callback)
    {
        Complete(callback, SyncResult.Disabled);
        NormalSyncDisabledEvent?.Invoke();
    }

    /// <summary>Stops all syncing until the handle is released.</summary>
    public IDisposable AddDisabler() => new WQDisposableRefCounter(() => disablers++, () => disablers--);

    /// <summary>Call this when the save here no longer continues the one that was uploaded: only the player can then say which of them is better.</summary>
    public void InvalidateCASAndIdTracker()
    {
        Version = KnownVersion = "";
        IDTracker?.Purge();
    }

    /// <summary>Ends each sync. The version at the service counts as seen, unless the sync failed.</summary>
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
