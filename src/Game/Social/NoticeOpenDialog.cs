namespace Shopvane;

/// <summary>Where a notice leads when the player follows it.</summary>
public static class NoticeOpenDialog
{
    /// <summary>Set around the one call that opens the order board over everything else.</summary>
    public static bool forceOpenOrderBoard;
}
