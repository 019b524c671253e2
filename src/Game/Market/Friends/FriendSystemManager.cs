namespace Shopvane;

/// <summary>The market friends. The friend list needs the game server, so it is empty so far.</summary>
public static class FriendSystemManager
{
    /// <summary>The packed saved state of the player who is being visited.</summary>
    public static byte[]? visitHomeBytes;

    public static bool isFriend(ulong uid) => false;
}
