namespace Shopvane;

/// <summary>Tells how many sales out of the storages are left. Players who can't wait for new ones get them for gems.</summary>
public class SiloAllowance : Component
{
    public Label text;
    public SceneObject refill;
    public Label price;

    private int _buyThroughPrice;

    public override void Update()
    {
        if (SiloManager.Instance is not { } silo)
            return;
        if (GetInParents<StorageDialog>()?.Type == FarmStorageType.Barn)
        {
            Owner.Children[0].Active = true;
            refill.Active = false;
            text.Text = GameText.Of("ui_HoldToSell");
            return;
        }
        Owner.Children[0].Active = silo.SellsLeft >= 0;
        refill.Active = silo.SellsLeft == 0;
        if (silo.SellsLeft < 0)
            return;
        var left = Math.Max(0, silo.TimeLeftTillRefill);
        text.Text = silo.SellsLeft > 0
            ? VLoc.T2("Dialogs", "Silo_SalesLeft", "left", silo.SellsLeft, "all", SiloManager.TotalSellsAllowed) ?? ""
            : VLoc.T2("Dialogs", "Silo_NextSales", "time", WQTime.SecondsAsFormattedString((int)left, 2)) ?? "";
        _buyThroughPrice = WQFastFinish.GetFastFinishCost(left);
        price.Text = $"{_buyThroughPrice:N0}";
    }

    [Callable]
    public void OnRefillSell()
    {
        if (SiloManager.Instance is not { } silo)
            return;
        GemPurchase.Offer(_buyThroughPrice, "silo", "refill_buythrough", "SiloRefillBuyThrough", () => silo.SellsLeft == 0, () =>
        {
            silo.Refill();
            WQGameManager.RequestSaveUserBlob();
            WQGameNotifications.RaiseFarmStorageChanged(FarmStorageType.Silo, "", 0);
            WQGameNotifications.RaiseFarmStorageChanged(FarmStorageType.Barn, "", 0);
        });
    }
}
