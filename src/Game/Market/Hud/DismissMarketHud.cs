namespace Shopvane;

/// <summary>On dialogs: the market's HUD makes room until the last of them closes. While the player decorates it stays away.</summary>
public class DismissMarketHud : Component
{
    public override void Awake() => MarketHudTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy()
    {
        if (WQUIManager.Instance?.AnyOpenDialogs() == false && SuperMarket.Instance.Alive()?.curDecorateMode != DecorateMode.Decorate)
            MarketHudTween.RaiseReset(HUDTweenType.disperse);
    }
}
