namespace Shopvane;

/// <summary>The game's own save and its copy.</summary>
public class PlovCloudSync(Func<string> playerIdPredicate, string blobType, WQBlobIO localBlobStore, UniqueIDTracker? idTracker)
    : WQCloudSyncV2(playerIdPredicate, blobType, localBlobStore, idTracker)
{
    public override CloudSyncInfo CreateCloudSyncInfo() => new PlovCloudSyncInfo();
}
