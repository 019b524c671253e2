namespace Shopvane;

/// <summary>A button of the market's HUD. It wears a lock until the market has the praise for what it opens.</summary>
public class MarketHudButton : Component
{
    /// <summary>A new player shall not begin among locked doors: buttons come this many praise levels before they open.</summary>
    private const int LevelsAhead = 1;

    public MarketFeature feature;

    /// <summary>Nobody has a use for it before this praise level, though it would open.</summary>
    public int fromLevel;

    public SceneObject? lockMark;

    public override void Awake()
    {
        MarketNotifications.MarketPriseLevel += Show;
        Show(SuperMarketMgr.Instance.curPriseLevel);
    }

    public override void OnDestroy() => MarketNotifications.MarketPriseLevel -= Show;

    private void Show(int priseLevel)
    {
        var missing = MarketHud.Instance!.UnlockLevelOf(feature) - priseLevel;
        lockMark.Show(missing > 0);
        Owner.ShowInGrid(MarketHud.Has(feature) && missing <= LevelsAhead && priseLevel >= fromLevel);
    }
}
