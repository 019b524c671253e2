namespace Shopvane;

/// <summary>The page that sells the little farm's robot.</summary>
public sealed class WelfareRobot : Component
{
    public Label priceLabel;
    public SceneObject buyButton, bought;

    public override void Start()
    {
        PocketMoneyPill.ShowPrice(priceLabel, BuyJijiaDialog.PayId);
        ShowState();
    }

    [Callable]
    public void OnBuy() => BuyJijiaDialog.Buy(() =>
    {
        if (this != null)
            ShowState();
    });

    private void ShowState()
    {
        buyButton.Active = !BuyJijiaDialog.IsBought;
        bought.Active = BuyJijiaDialog.IsBought;
    }
}
