namespace Shopvane;

/// <summary>Offers a few packages that cost less for a week.</summary>
public sealed class FlashSaleMOTD : SaleCard
{
    public InAppPurchaseCell[] cells = [];

    protected override void Show() => ShowPackages(cells, [
        .. (MotdData?.Packages() ?? []).Select(static id => WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(id)).OfType<ProtoInAppPurchase>(),
    ]);
}
