namespace Shopvane;

/// <summary>The way down the street, and back to the hall.</summary>
public static class StreetWalk
{
    private const float MoveSeconds = 0.5f;

    /// <summary>The distance, in screen widths, from which most of a small hall is out of view.</summary>
    private const float Far = 0.4f;

    public static bool IsFar =>
        Middle is { } middle && MarketHud.Instance is { } hud && MathF.Abs(hud.Owner.Root.ToLocal(middle.Position).X) > Far * Screen.UnitWidth;

    private static SceneObject? Middle => SuperMarket.Instance is { Bg: { } ground } ? ground.target.Find("Middle") : null;

    public static void ToHall() => Go(Middle);

    /// <summary>Goes to the middle of the street's shops.</summary>
    public static void ToStreet() => Go(SceneObject.FindActive("ShopToy"));

    private static void Go(SceneObject? place) => MarketSpringBg.Get(SuperMarket.Instance?.Bg)?.DoAction(place, MoveSeconds);
}
