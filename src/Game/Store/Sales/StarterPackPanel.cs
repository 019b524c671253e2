namespace Shopvane;

/// <summary>One package on a card: what is in it, what that costs one by one, and its price.</summary>
public sealed class StarterPackPanel : SaleCard
{
    public Sprite icon;
    public Label valueLabel, costLabel, percentOffLabel;
    public GiftPackageItem[] items = [];

    private ProtoInAppPurchase package;

    [Callable]
    public void OnPurchaseClick() => PackageSale.Buy(package, PackageSale.GoodsOf(package), Place, card: MotdData);

    protected override void Show()
    {
        package = WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(MotdData?.cardDataProtoId ?? (string?)WQProtoDatabase.GetSetting("IAPStarterPack"))!;
        var (point, percent) = (PackageSale.PayPointOf(package), package.percentOff);
        icon.SetSpriteToFit(package.icon);
        var value = MathF.Round(PayConstant.getPayPointPrice(point) / (100f - percent));
        valueLabel.Text = VLoc.T2("Dialogs", "StarterPackAValue", "amount", PayConstant.Words(100 * (int)value)) ?? "";
        percentOffLabel.Text = $"−{percent}%";
        PackageSale.ShowPrice(costLabel, package);
        GiftPackageItem.ShowAll(items, PackageSale.GoodsOf(package));
    }
}
