namespace Shopvane;

/// <summary>The way back to the hall, for whoever has wandered down the street.</summary>
public static class WayToHall
{
    private const float MoveSeconds = 0.5f;

    /// <summary>From here on most of a small hall is out of sight, in screens.</summary>
    private const float Far = 0.4f;

    public static bool IsFar =>
        Middle is { } middle && MarketHud.Instance is { } hud && MathF.Abs(hud.Owner.Root.ToLocal(middle.Position).X) > Far * Screen.UnitWidth;

    private static SceneObject? Middle => SuperMarket.Instance is { Bg: { } ground } ? ground.target.Find("Middle") : null;

    public static void ToHall() => MarketSpringBg.Get(SuperMarket.Instance?.Bg)?.DoAction(Middle, MoveSeconds);
}
