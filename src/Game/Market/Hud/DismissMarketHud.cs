namespace Shopvane;

/// <summary>For dialogs: hides the market's HUD until the last of them closes. While the player decorates, it stays hidden.</summary>
public class DismissMarketHud : Component
{
    public override void Awake() => MarketHudTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy() => BringBack("");

    /// <summary>Brings the HUD back. While another dialog is open, this waits for it to close, as it may not have this component.</summary>
    private static void BringBack(string closedDialog)
    {
        WQEngineNotifications.UICloseDialog -= BringBack;
        if (WQUIManager.Instance?.AnyOpenDialogs() == true)
            WQEngineNotifications.UICloseDialog += BringBack;
        else if (SuperMarket.Instance.Alive()?.curDecorateMode != DecorateMode.Decorate)
            MarketHudTween.RaiseReset(HUDTweenType.disperse);
    }
}
