namespace Shopvane;

/// <summary>A card that sells a package of gems for money.</summary>
public class InAppPurchaseCell : Component
{
    public Sprite icon;
    public Label amount, price;

    /// <summary>Only shown on packages that save something.</summary>
    public PercentOff discount;

    /// <summary>How much of it is a bonus; empty without one.</summary>
    public Label bonusLabel;

    private Action buy;

    public void Setup(ProtoInAppPurchase package, string currency, Action onBuy)
    {
        buy = onBuy;
        icon.SetSpriteToFit(package.icon);
        var bonus = IAPManager.BonusOf(package, currency);
        var whole = PackageSale.GoodsOf(package, currency).Where(item => item.key == currency).Sum(static item => item.amount);
        amount.Text = "×" + LocaleFormatter.formatNumber(whole);
        bonusLabel.Text = bonus == 0
            ? ""
            : VLoc.T2("Dialogs", "OOC_BonusAmount", "amount", bonus, "itemName", VLoc.TK("Item", currency + "_name", "", bonus)) ?? "";
        PackageSale.ShowPrice(price, package);
        discount.Show(package.percentOff);
    }

    [Callable]
    public void OnBuy() => buy();
}
