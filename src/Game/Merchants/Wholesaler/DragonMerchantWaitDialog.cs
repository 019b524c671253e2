namespace Shopvane;

/// <summary>Wholesaler or salesman is away. Who knows what he will want shows it.</summary>
public class DragonMerchantWaitDialog : MerchantAwayDialog
{
    public MerchantOfferPreviewCell? MerchantOfferPreviewCellPrefab;
    public Grid? ItemGrid;

    public event Action? SkipWait;

    public void Setup(string merchantId, List<ProtoMerchantOffer> offers, long timestamp, int waitSeconds)
    {
        if (ItemGrid.Alive() is { } grid && MerchantOfferPreviewCellPrefab.Alive() is { } template)
        {
            foreach (var offer in offers.DistinctBy(static offer => offer.itemId))
                UIHelper.AddChild(grid.Owner, template.Owner).Get<MerchantOfferPreviewCell>()!.Setup(offer.itemId);
            grid.Reposition();
        }
        CountDown(timestamp + waitSeconds, () => SkipWait?.Invoke());
    }

    [Callable]
    public void OnSkipWait() => Call("wholesaler", "WholesalerSkipWait");
}
