namespace Shopvane;

/// <summary>A card with one package: what is in it, its price, and how much that saves.</summary>
public sealed class StarterPackPanel : SaleCard
{
    public Sprite icon;
    public Label costLabel, valueLabel;
    public PercentOff discount;
    public GiftPackageItem[] items = [];

    private ProtoInAppPurchase package;

    [Callable]
    public void OnPurchaseClick() => PackageSale.Buy(package, PackageSale.GoodsOf(package), Place, card: MotdData);

    protected override void Show()
    {
        package = WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(MotdData?.cardDataProtoId ?? (string?)WQProtoDatabase.GetSetting("IAPStarterPack"))!;
        icon.SetSpriteToFit(package.icon);
        var percent = package.percentOff;
        discount.Show(percent);
        var price = PayConstant.InPlayMoney(PackageSale.PayPointOf(package));
        valueLabel.Text = percent > 0 ? IAPManager_New.FormerPrice((int)MathF.Round(price * 100f / (100 - percent))) : "";
        PackageSale.ShowPrice(costLabel, package);
        GiftPackageItem.ShowAll(items, PackageSale.GoodsOf(package));
    }
}
