namespace Shopvane;

/// <summary>One package on a card: what is in it, and its price.</summary>
public sealed class StarterPackPanel : SaleCard
{
    public Sprite icon;
    public Label costLabel;
    public GiftPackageItem[] items = [];

    private ProtoInAppPurchase package;

    [Callable]
    public void OnPurchaseClick() => PackageSale.Buy(package, PackageSale.GoodsOf(package), Place, card: MotdData);

    protected override void Show()
    {
        package = WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(MotdData?.cardDataProtoId ?? (string?)WQProtoDatabase.GetSetting("IAPStarterPack"))!;
        icon.SetSpriteToFit(package.icon);
        PackageSale.ShowPrice(costLabel, package);
        GiftPackageItem.ShowAll(items, PackageSale.GoodsOf(package));
    }
}
