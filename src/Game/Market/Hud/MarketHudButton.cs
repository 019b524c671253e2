namespace Shopvane;

/// <summary>A button of the market's HUD. It appears with the dialog that it opens, and wears a lock until the market has the praise for it.</summary>
public class MarketHudButton : Component
{
    public MarketFeature feature;

    /// <summary>Shown while praise is missing.</summary>
    public SceneObject? lockMark;

    public override void Awake()
    {
        Owner.Active = MarketHud.Has(feature);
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
