namespace Shopvane;

/// <summary>Quenna greets who comes back, and tells what the market earned meanwhile.</summary>
public class MarketOfflineRewards : Component
{
    public Label label_prises, label_coins, greeting, label_seeds;

    /// <summary>What is shown of each, and how it was sold.</summary>
    public SceneObject coinsPart, praisePart, seedsPart, cost;

    public Grid parts;

    /// <summary>Nothing to collect is no reason to say so.</summary>
    public Label buttonText;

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

    public void SetUp(int praise, int coins, string words, int seeds, Action close)
    {
        greeting.Text = words;
        label_seeds.Text = "+" + seeds;
        (coinsPart.Active, praisePart.Active, seedsPart.Active, cost.Active) = (coins > 0, praise > 0, seeds > 0, coins > 0);
        parts.Reposition();
        if (coins + praise + seeds == 0)
            buttonText.Key = "ui_ToWork";
        label_prises.Text = LocaleFormatter.formatNumber(praise);
        label_coins.Text = LocaleFormatter.formatNumber(coins);
        soldOut.Active = SuperMarket.Instance is { HasGoods: false };
        actionClose = close;
    }

    [Callable]
    public void OnConfirmClick() => WQUIManager.Instance?.CloseDialog(Owner);
}
