namespace Shopvane;

/// <summary>A merchant is away: when he comes, what it costs to call him back, and what he will want, if he knows.</summary>
public class DragonMerchantWaitDialog : Component
{
    public MerchantOfferPreviewCell? MerchantOfferPreviewCellPrefab;
    public Grid? ItemGrid;
    public Label? TimeLabel, SkipWaitButtonLabel;

    private long _merchantTimestamp;
    private int _waitSeconds, buyThroughCost = 99;

    public event Action? SkipWait;

    private long Remaining => _waitSeconds - (WQTime.CurrentUnix() - _merchantTimestamp);

    public void Setup(string merchantId, List<ProtoMerchantOffer> offers, long timestamp, int waitSeconds)
    {
        (_merchantTimestamp, _waitSeconds) = (timestamp, waitSeconds);
        if (ItemGrid.Alive() is { } grid && MerchantOfferPreviewCellPrefab.Alive() is { } template)
        {
            foreach (var offer in offers.DistinctBy(static offer => offer.itemId))
                UIHelper.AddChild(grid.Owner, template.Owner).Get<MerchantOfferPreviewCell>()!.Setup(offer.itemId);
            grid.Reposition();
        }
        Update();
    }

    public override void Update()
    {
        if (_waitSeconds == 0)
            return;
        var left = (int)Remaining;
        if (left < 1)
        {
            Close();
            return;
        }
        buyThroughCost = WQFastFinish.GetFastFinishCost(left);
        SkipWaitButtonLabel.Write(buyThroughCost.ToString());
        TimeLabel.Write(WQTime.SecondsAsFormattedString(left));
    }

    [Callable]
    public void Close() => WQUIManager.Instance?.CloseDialog(Owner);

    [Callable]
    public void OnSkipWait() =>
        GemPurchase.Offer(buyThroughCost, "wholesaler", "", "WholesalerSkipWait", () => this != null && !Get<WQDialog>()!.IsClosing, () =>
        {
            Close();
            SkipWait?.Invoke();
        });
}
