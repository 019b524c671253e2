namespace Shopvane;

/// <summary>Shows what the market has sold today. The number counts up when it changes.</summary>
public class TodayIncomeShow : Component
{
    private const float CountSeconds = 1f;

    /// <summary>Holds a number and nothing else.</summary>
    public Label incomeLabel;

    public override void Start()
    {
        SuperMarketMgr.Instance.BeginDay();
        OnTodayIncomeChange(SuperMarketMgr.Instance.mTodayIncome);
        MarketNotifications.MarketTodayIncomeChange += OnTodayIncomeChange;
    }

    public override void OnDestroy() => MarketNotifications.MarketTodayIncomeChange -= OnTodayIncomeChange;

    private void OnTodayIncomeChange(int value) => TweenText.Begin(incomeLabel, CountSeconds, value);
}
