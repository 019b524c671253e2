namespace Shopvane;

public delegate void SyncResultHandler(SyncResult result, object? extraData);

/// <summary>Keeps a save in step with a copy on a server. The exchange itself is switched off; saves carry what it needs.</summary>
public partial class WQCloudSyncV2
{
    public virtual void StartupSync(SyncResultHandler callback) => callback(SyncResult.Disabled, null);

    public virtual void NormalSync(SyncResultHandler callback) => callback(SyncResult.Disabled, null);
}
