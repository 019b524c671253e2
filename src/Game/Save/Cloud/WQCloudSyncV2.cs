namespace Shopvane;

public delegate void SyncResultHandler(SyncResult result, object? extraData);

/// <summary>Keeps one blob in step with a copy on a server. The exchange itself is switched off; saves carry what it needs.</summary>
public partial class WQCloudSyncV2(Func<string> playerIdPredicate, string blobType, IWQLocalBlobStorageImmediate localBlobStore, UniqueIDTracker? idTracker)
{
    private readonly HashSet<DisableHandle> disablers = [];

    /// <summary>A periodic exchange was asked for and is over.</summary>
    public event Action? NormalSyncDisabledEvent;

    public string PlayerId => playerIdPredicate();

    public string BlobType { get; } = blobType;

    public IWQLocalBlobStorageImmediate LocalBlobStore { get; } = localBlobStore;

    public virtual UniqueIDTracker? IDTracker { get; set; } = idTracker;

    public virtual CloudSyncInfo CreateCloudSyncInfo() => new();

    public virtual void StartupSync(SyncResultHandler? callback) => callback?.Invoke(SyncResult.Disabled, null);

    public virtual void NormalSync(SyncResultHandler? callback)
    {
        callback?.Invoke(SyncResult.Disabled, null);
        NormalSyncDisabledEvent?.Invoke();
    }

    /// <summary>No exchange runs while a handle is held.</summary>
    public IDisposable AddDisabler() => new DisableHandle(disablers);

    private sealed class DisableHandle : IDisposable
    {
        private readonly HashSet<DisableHandle> all;

        public DisableHandle(HashSet<DisableHandle> all)
        {
            this.all = all;
            all.Add(this);
        }

        public void Dispose() => all.Remove(this);
    }
}
