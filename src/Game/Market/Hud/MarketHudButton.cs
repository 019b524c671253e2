namespace Shopvane;

/// <summary>A button of the market's HUD. It wears a lock until what it opens is there, and the market has the praise for it.</summary>
public class MarketHudButton : Component
{
    /// <summary>A new player shall not begin among locked doors: announced buttons come so many praise levels before they open.</summary>
    private const int LevelsAhead = 2;

    public MarketFeature feature;

    /// <summary>There before its feature is, and then tells what that will be. Others appear with the dialog that they open.</summary>
    public bool isAnnounced;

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
        var isBuilt = MarketHud.Has(feature);
        lockMark.Show(missing > 0 || !isBuilt);
        var isShown = isBuilt || isAnnounced && missing <= LevelsAhead;
        if (Owner.Active == isShown)
            return;
        Owner.Active = isShown;
        Owner.GetInParents<Grid>()?.Reposition();
    }
}
