namespace Shopvane;

/// <summary>A mark on the build button while the praise allows a larger market.</summary>
public class MarketUpLevelAleat : Component
{
    public SceneObject? alert;

    public override void Start()
    {
        Show(false);
        MarketNotifications.MarketPraise += UpdateAleat;
        MarketNotifications.MarketLevelUp += OnlevelUp;
        UpdateAleat(SuperMarketMgr.Instance.mPrise);
    }

    public override void OnDestroy()
    {
        MarketNotifications.MarketPraise -= UpdateAleat;
        MarketNotifications.MarketLevelUp -= OnlevelUp;
    }

    /// <summary>More praise can only bring the mark, never take it away.</summary>
    private void UpdateAleat(int value)
    {
        if (IsBelow(SuperMarketMgr.Instance.mMarketLevel, value))
            Show(true);
    }

    private void OnlevelUp(MarketLevel level) => Show(IsBelow(level, SuperMarketMgr.Instance.mPrise));

    private static bool IsBelow(MarketLevel level, int praise) => MarketConfManager.instance is { } conf && (int)level < conf.GetMarketLevel(praise);

    private void Show(bool shown) => alert.Show(shown);
}
