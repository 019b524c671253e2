namespace Shopvane;

/// <summary>A few packages that cost less for a week.</summary>
public sealed class FlashSaleMOTD : SaleCard
{
    public InAppPurchaseCell[] cells = [];

    protected override void Show()
    {
        var sale = WQProtoDatabase.GetDataByTypeAndId<ProtoFlashSaleMotd>(MotdData?.flashSaleId);
        var variant = ExperimentManager.GetExperimentVariant(MotdData?.experimentName ?? "");
        List<ProtoInAppPurchase> packages =
        [
            .. (sale?.packages?.FirstOrDefault(group => group.experimentVariant == variant)?.iapKeys ?? [])
                .Select(static id => WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(id)).OfType<ProtoInAppPurchase>(),
        ];
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Owner.Active = i < packages.Count;
            if (packages.ElementAtOrDefault(i) is { } package)
                cells[i].Setup(package, InventoryHelper.HardCurrency, () => PackageSale.Buy(package, PackageSale.GoodsOf(package, InventoryHelper.HardCurrency), Place, OnBought));
        }
    }
}
