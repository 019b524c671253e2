namespace Shopvane;

public partial class WQGameManager
{
    public delegate void VisitModeHandler(bool visitMode);

    /// <summary>Raised before and after the world shown changes between the player's and a friend's.</summary>
    public static event VisitModeHandler? VisitModeChanging, VisitModeChanged;

    /// <summary>The world shown is a friend's; nothing of it is saved.</summary>
    public static bool VisitMode { get; set; }

    public static bool VisitModeLoading { get; set; }

    public static string? VisitModePlayerId { get; private set; }

    /// <param name="playerId">Whose world to show; null for the player's own.</param>
    public static void ChangeVisitMode(string? playerId)
    {
        var isVisit = playerId is not null;
        VisitModeChanging?.Invoke(isVisit);
        VisitMode = isVisit;
        VisitModePlayerId = playerId;
        VisitModeChanged?.Invoke(isVisit);
    }
}
