namespace Shopvane;

/// <summary>The packs for growing players and for beginners. They are not sold yet.</summary>
public static class WelfareGiftManager
{
    /// <summary>How many of the two could still be bought.</summary>
    public static int isShowGiftOnNpc() => 0;
}
