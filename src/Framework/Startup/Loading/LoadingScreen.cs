namespace Shopvane;

/// <summary>Whether the loading screen still stands before the game. Where it never came, it is neither there nor gone.</summary>
public static class LoadingScreen
{
    private static bool? isThere;

    public static bool IsThere => isThere == true;

    /// <summary>The market may begin to live.</summary>
    public static bool IsGone => isThere == false;

    public static void Tell(bool there) => isThere = there;
}
