namespace Shopvane;

/// <summary>What scripted tutorial actions do to the game as a whole.</summary>
public static class GameProtoActions
{
    /// <summary>Whether scripted actions may open the advertisement page.</summary>
    public static bool CanShowAdPage;
}
