namespace Shopvane;

/// <summary>How the player was away: with the window minimised, or with the game closed.</summary>
public enum OfflineType
{
    HOME = 0,
    QUIT = 1,
}
