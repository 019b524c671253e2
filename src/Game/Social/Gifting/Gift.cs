namespace Shopvane;

/// <summary>Something that a friend sent, or asks for.</summary>
public sealed class Gift : SavedRecord
{
    public string requestId = "", fromId = "", type = FacebookGiftingManager.kGift;
    public int count = 1;

    /// <summary>Unix seconds: when it was sent, or seen first.</summary>
    public long timestamp;

    public bool hasViewed;

    public bool IsExpired(int expirySeconds) => hasViewed && WQTime.CurrentUnix() - timestamp > expirySeconds;

    /// <summary>From now on it waits for a while only.</summary>
    public void SetViewed()
    {
        if (!hasViewed)
            (hasViewed, timestamp) = (true, WQTime.CurrentUnix());
    }

    protected override void Exchange(SavedFields fields)
    {
        requestId = fields.Value("id", requestId);
        type = fields.Value("type", type, FacebookGiftingManager.kGift);
        count = fields.Value("count", count, 1);
        timestamp = fields.Value("ts", timestamp);
        fromId = fields.Value("from", fromId);
        hasViewed = fields.Value("flag", hasViewed);
    }
}
