namespace Shopvane;

/// <summary>Tells whether the loading screen is still open. If it never was, it is neither there nor gone.</summary>
public static class LoadingScreen
{
    private static bool? isThere;

    public static bool IsThere => isThere == true;

    /// <summary>Whether the loading screen has closed, so that the market can come to life.</summary>
    public static bool IsGone => isThere == false;

    public static void Tell(bool there) => isThere = there;
}
