namespace Shopvane;

/// <summary>Marks for a range of praise levels. They are shown while the market is within it, one more for each level.</summary>
public class MarketPriseLevel : Component
{
    public int lowPriseLevel;
    public int upPriseLevel;

    public override void Start()
    {
        MarketNotifications.MarketPraise += Show;
        Show(SuperMarketMgr.Instance.mPrise);
    }

    public override void OnDestroy() => MarketNotifications.MarketPraise -= Show;

    private void Show(int praise)
    {
        var level = MarketConfManager.instance!.GetPriseLevel(praise);
        Owner.Active = level >= lowPriseLevel && level <= upPriseLevel;
        var marks = Owner.GetAllInChildren<Sprite>(includeInactive: true);
        for (var i = 0; i < marks.Count; i++)
            marks[i].Enabled = level >= lowPriseLevel + i;
    }
}
