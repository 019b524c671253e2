/*
 * Setup turns a start time and a wait into one end time, and Update counts down to it, renewing
 * the price that OnSkipWait offers.
 */
namespace Shopvane;

/// <summary>Shown while the wholesaler or the salesman is away: when he comes, what it costs to call him back and, if known, what he will want.</summary>
public class DragonMerchantWaitDialog : Component
{
    public Label? TimeLabel, SkipWaitButtonLabel;
    public MerchantOfferPreviewCell? MerchantOfferPreviewCellPrefab;
    public Grid? ItemGrid;

    private long endTime;
    private int price;

    public event Action? SkipWait;

    public void Setup(string merchantId, List<ProtoMerchantOffer> offers, long timestamp, int waitSeconds)
    {
        if (ItemGrid.Alive() is { } grid && MerchantOfferPreviewCellPrefab.Alive() is { } template)
        {
            // Several offers may ask for the same good, so each itemId gets one preview.
            foreach (var offer in offers.DistinctBy(static offer => offer.itemId))
                UIHelper.AddChild(grid.Owner, template.Owner).Get<MerchantOfferPreviewCell>()!.Setup(offer.itemId);
            grid.Reposition();
        }
        endTime = timestamp + waitSeconds;
        // Fills the labels at once; if the wait is already over, this call closes the dialog.
        Update();
    }

    public override void Update()
    {
        // Zero means Setup has not run yet; without this check, left would be negative and the
        // dialog would close.
        if (endTime == 0L)
            return;
        var left = (int)(endTime - WQTime.CurrentUnix());
        if (left < 1)
        {
            Close();
            return;
        }
        price = WQFastFinish.GetFastFinishCost(left);
        TimeLabel.Write(WQTime.SecondsAsFormattedString(left, 3));
        SkipWaitButtonLabel.Write($"{price}");
    }

    [Callable]
    public void OnSkipWait() =>
        GemPurchase.Offer(price, "wholesaler", "", "WholesalerSkipWait", () => this != null && !Get<WQDialog>()!.IsClosing, () =>
        {
            // SkipWait is raised only here, after closing; when the time runs out, Update closes
            // without it.
            Close();
            SkipWait?.Invoke();
        });

    private void Close() => WQUIManager.CloseDialog(Owner);
}
