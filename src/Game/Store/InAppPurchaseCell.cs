namespace Shopvane;

/// <summary>A package of gems for money.</summary>
public class InAppPurchaseCell : Component
{
    public Sprite icon;
    public Label amount, price;

    /// <summary>Only on packages that save something.</summary>
    public SceneObject discount;

    public Label discountLabel;

    private Action buy;

    public void Setup(ProtoInAppPurchase package, string currency, Action onBuy)
    {
        buy = onBuy;
        icon.SetSpriteToFit(package.icon);
        amount.Text = "×" + LocaleFormatter.formatNumber(IAPManager.AmountOf(package, currency));
        price.Text = PayConstant.PriceText(IAPManager.PayPointOf(package));
        discount.Active = package.percentOff > 0;
        discountLabel.Text = $"−{package.percentOff}%";
    }

    [Callable]
    public void OnBuy() => buy();
}
