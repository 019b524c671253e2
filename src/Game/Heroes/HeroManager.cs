namespace Shopvane;

/// <summary>Heroes of the farm, who have not moved in yet.</summary>
public class HeroManager : Component
{
    /// <summary>A friend's hero who stays here; null for nobody.</summary>
    public static string? GetHero(string friendId) => null;
}
