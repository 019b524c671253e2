namespace Shopvane;

/// <summary>Something that a friend sent, or asks for.</summary>
public sealed class Gift : SavedRecord
{
    public string requestId = "", fromId = "", type = FacebookGiftingManager.kGift;
    public int count = 1;

    /// <summary>When the gift was sent or, once the player has seen it, when that was; in Unix seconds.</summary>
    public long timestamp;

    public bool hasViewed;

    public bool IsExpired(int expirySeconds) => hasViewed && WQTime.CurrentUnix() - timestamp > expirySeconds;

    /// <summary>Called when the player has seen the gift: from now on it only waits for a while.</summary>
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
