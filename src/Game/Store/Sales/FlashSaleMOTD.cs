namespace Shopvane;

/// <summary>A few packages that cost less for a week.</summary>
public sealed class FlashSaleMOTD : SaleCard
{
    public InAppPurchaseCell[] cells = [];

    protected override void Show()
    {
        var sale = WQProtoDatabase.GetDataByTypeAndId<ProtoFlashSaleMotd>(MotdData?.flashSaleId);
        var variant = ExperimentManager.GetExperimentVariant(MotdData?.experimentName ?? "");
        ShowPackages(cells, [
            .. (sale?.packages?.FirstOrDefault(group => group.experimentVariant == variant)?.iapKeys ?? [])
                .Select(static id => WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(id)).OfType<ProtoInAppPurchase>(),
        ]);
    }
}
