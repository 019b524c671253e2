namespace Shopvane;

/// <summary>What players leave on each other's farms. Until messages travel, only the giver remembers it.</summary>
public class FriendAppendBlobManager : Component
{
    public static FriendAppendBlobManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public bool IsLiked(long playerId) => InventoryHelper.GetFlag(Flag(playerId)) == 1;

    /// <summary>False for whom the player likes already.</summary>
    public bool LikePlayer(long playerId) => Set(playerId, true);

    public bool UnlikePlayer(long playerId) => Set(playerId, false);

    private bool Set(long playerId, bool isLiked)
    {
        if (IsLiked(playerId) == isLiked)
            return false;
        InventoryHelper.SetFlag(Flag(playerId), isLiked ? 1 : 0);
        return true;
    }

    private static string Flag(long playerId) => "liked_" + playerId;
}
