namespace Shopvane;

/// <summary>The hold of the player's boat.</summary>
public class TradeSellDialog : Component
{
    private const float Near = 620f;

    public CloseUp closeUp;
    public TradeSellPanel cargo;

    /// <summary>
    /// Rents all locked places at once, a little cheaper, unless one of them is free. If rents are about to run out, it renews those instead.
    /// </summary>
    public SceneObject rentAll;

    public Label rentAllCost, rentAllLabel;

    /// <summary>Moves the view, as the panel hides the lower part of the screen.</summary>
    private static readonly Vector3 belowMiddle = new(0f, 0f, -50f);

    private static SeafarerManager Sea => SeafarerManager.Instance!;

    private static List<SeafarerOffer> Locked => Sea.Mine.FindAll(static place => place.status == SeafarerOfferStatus.STATUS_DELETED);

    private static List<SeafarerOffer> Ending => Sea.Mine.FindAll(static place =>
        place.autobuyTime > 0 && WQTime.SecondsUntil(place.autobuyTime) < WQProtoDatabase.GetSetting("SeafaringSlotRenewAtSeconds"));

    public void Setup()
    {
        if (SeafarerBoat.Instance is { } boat)
            closeUp.LookAt(boat.Owner.Position + belowMiddle, Near);
        cargo.Open(Sea, Show);
        StartRoutine(Sea.KeepAskingForMine(static _ => { }));
        Get<WQDialog>()!.CloseDelegate = static () =>
        {
            if (App.IsQuitting || SeafarerBoat.Instance.Alive() is not { } boat)
                return;
            if (Locked.Exists(Sea.IsGift))
                boat.PointAtFreePlace();
            else
                BouncyArrow.DetachArrow(boat.Owner);
        };
    }

    [Callable]
    public void OnRentAll() => Sea.Rent(Ending.Count > 0 ? Ending : Locked, () =>
    {
        if (this != null)
            cargo.populateSell();
    });

    [Callable]
    public void OnChart()
    {
        WQUIManager.CloseDialog(Owner);
        WQUIManager.Instance?.OpenCustomDialog<SeaChartDialog>()?.Open(TradingTab.Global);
    }

    private void Show()
    {
        var isEnding = Ending.Count > 0;
        var places = isEnding ? Ending.Count : Locked.Count;
        rentAll.Active = isEnding || places > 1 && !Locked.Exists(Sea.IsGift);
        rentAllLabel.Text = VLoc.T("Dialogs", isEnding ? "seafarer_renewAll" : "seafarer_rentAll") ?? "";
        rentAllCost.Text = $"{TradeMarket.RentCost(places)}";
    }
}
