namespace Shopvane;

/// <summary>For dialogs: the market's HUD makes room for them.</summary>
public class DismissMarketHud : Component
{
    public override void Awake() => MarketHudTween.RaiseTween(HUDTweenType.disperse);
}
