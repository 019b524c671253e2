namespace Shopvane;

/// <summary>The sign in the place of the next shelf: the praise level that the market still needs before it can grow.</summary>
public class NextSizeSign : Component
{
    public SceneObject sign;
    public Label level;

    public override void Awake()
    {
        MarketNotifications.MarketPriseLevel += Show;
        Show(SuperMarketMgr.Instance.curPriseLevel);
    }

    public override void OnDestroy() => MarketNotifications.MarketPriseLevel -= Show;

    private void Show(int reached)
    {
        var needed = MarketConfManager.instance!.GetPriseLevelByLevel((int)SuperMarketMgr.Instance.mMarketLevel + 1);
        level.Text = $"{needed}";
        sign.Active = reached < needed;
    }
}
