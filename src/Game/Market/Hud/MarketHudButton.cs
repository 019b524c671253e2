namespace Shopvane;

/// <summary>A button of the market's HUD. It wears a lock until the market has the praise for what it opens.</summary>
public class MarketHudButton : Component
{
    public MarketFeature feature;

    /// <summary>There before its feature is, and then tells what that will be. Others appear with the dialog that they open.</summary>
    public bool isAnnounced;

    /// <summary>Shown while praise is missing.</summary>
    public SceneObject? lockMark;

    public override void Awake()
    {
        Owner.Active = isAnnounced || MarketHud.Has(feature);
        MarketNotifications.MarketPriseLevel += ShowLock;
        ShowLock(SuperMarketMgr.Instance.curPriseLevel);
    }

    public override void OnDestroy() => MarketNotifications.MarketPriseLevel -= ShowLock;

    private void ShowLock(int priseLevel)
    {
        if (lockMark != null && MarketHud.Instance != null)
            lockMark.Active = priseLevel < MarketHud.Instance.UnlockLevelOf(feature);
    }
}
