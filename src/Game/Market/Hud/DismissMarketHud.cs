namespace Shopvane;

/// <summary>On dialogs: the market's HUD makes room until the last of them closes. While the player decorates it stays away.</summary>
public class DismissMarketHud : Component
{
    public override void Awake() => MarketHudTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy() => BringBack("");

    /// <summary>Another dialog, which may know nothing of the HUD, can have opened in this one's place: then it comes back after that.</summary>
    private static void BringBack(string closedDialog)
    {
        WQEngineNotifications.UICloseDialog -= BringBack;
        if (WQUIManager.Instance?.AnyOpenDialogs() == true)
            WQEngineNotifications.UICloseDialog += BringBack;
        else if (SuperMarket.Instance.Alive()?.curDecorateMode != DecorateMode.Decorate)
            MarketHudTween.RaiseReset(HUDTweenType.disperse);
    }
}
