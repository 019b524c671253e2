namespace Shopvane;

/// <summary>Leads back to the hall, for whoever has wandered down the street.</summary>
public class ShopButton : Component
{
    private const float MoveSeconds = 0.5f;

    /// <summary>From here on most of a small hall is out of sight, in screens.</summary>
    private const float Far = 0.4f;

    public SceneObject button;

    private static SceneObject? Middle => SuperMarket.Instance is { Bg: { } ground } ? ground.target.Find("Middle") : null;

    public override void Update() =>
        button.Active = Middle is { } middle && MathF.Abs(Owner.Root.ToLocal(middle.Position).X) > Far * Screen.UnitWidth;

    [Callable]
    public void OnClick() => MarketSpringBg.Get(SuperMarket.Instance?.Bg)?.DoAction(Middle, MoveSeconds);
}
