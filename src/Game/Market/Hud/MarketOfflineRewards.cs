namespace Shopvane;

/// <summary>Tells what the market earned while the player was away.</summary>
public class MarketOfflineRewards : Component
{
    public Label label_prises, label_coins;

    /// <summary>What to do first.</summary>
    public SceneObject soldOut;

    /// <summary>Runs when the dialog goes, however that happens.</summary>
    private Action? actionClose;

    public static MarketOfflineRewards? instance { get; private set; }

    public override void Awake() => instance = this;

    public override void OnDestroy()
    {
        if (!App.IsQuitting)
            actionClose?.Invoke();
    }

    public void SetUp(int praise, int coins, Action close)
    {
        label_prises.Text = LocaleFormatter.formatNumber(praise);
        label_coins.Text = LocaleFormatter.formatNumber(coins);
        soldOut.Active = SuperMarket.Instance is { HasGoods: false };
        actionClose = close;
    }

    [Callable]
    public void OnConfirmClick() => WQUIManager.Instance?.CloseDialog(Owner);
}
