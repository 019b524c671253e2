namespace Shopvane;

/// <summary>The order board: simple orders in a column of their own, the others beside them, and above both the bonus bar.</summary>
public class OrderBoardMerchantDialog : MerchantDialog
{
    private const float ShiftWithoutBonus = 50f;
    private const int PlacesInRow = 3;

    /// <summary>The smaller card for simple orders.</summary>
    public MerchantOfferCell? BasicCellPrefab;

    public Grid? BasicItemGrid;
    public OrderboardProgressBar? BonusContainer;

    /// <summary>Holds all orders. It moves up when there is no bonus bar.</summary>
    public SceneObject? ScrollablePanel;

    /// <summary>The truck below a single row of orders, and the one below two.</summary>
    public SceneObject truck, smallTruck;

    /// <summary>Shown in empty places, in the order of the cards.</summary>
    public SceneObject[] FreePlaces = [];

    /// <summary>Says in the first free place what will hang there.</summary>
    public SceneObject? Later;

    private OrderCustomers Customers => (truck.Active ? truck : smallTruck).GetInChildren<OrderCustomers>(includeInactive: true)!;

    public override void Awake() => OfferChanged += GatherCustomers;

    public override void OnDestroy()
    {
        if (OrderboardShortCut.instance != null)
            OrderboardShortCut.instance.UpdateCloseTime();
    }

    public override void Setup(MerchantMangerComponent merchant)
    {
        base.Setup(merchant);
        if (BonusContainer == null)
            return;
        var level = WQLevelManager.CurLevel;
        var isShown = OrderboardBonusManager.IsFeatureEligible() && level >= WQProtoDatabase.GetSetting("OrderBoardBonusShowLevel");
        BonusContainer.Owner.Active = isShown;
        if (!isShown)
        {
            if (ScrollablePanel != null)
                ScrollablePanel.LocalPosition += new Vector3(0f, ShiftWithoutBonus, 0f);
        }
        else if (OrderboardBonusManager.Instance!.GetOrderboardBonusForCurrentLevel() is { } bonus)
        {
            BonusContainer.Setup(bonus, merchant, level < WQProtoDatabase.GetSetting("OrderBoardBonusUnlockLevel"));
        }
    }

    /// <summary>Opens the guide to where the goods of the orders come from.</summary>
    [Callable]
    public static void OnGuideClick() => WQUIManager.Instance?.OpenCustomDialog<TuJianDialog>();

    /// <summary>Sends the truck off with what was sold. If it is still out, the goods wait for the next time.</summary>
    public override void OnDialogClosing()
    {
        base.OnDialogClosing();
        if (_merchant.Alive() is not { Taken.Count: > 0 }
            || MoveTruckIns.GetInstance() is not { } driver
            || driver.truckstate == MoveTruckIns.TruckState.OutRoad)
            return;
        _merchant!.StowAway();
        driver.DriveAway(1f);
    }

    protected override MerchantOfferCell? NewOfferCell(ProtoMerchantOffer data)
    {
        var cell = data.protoItem is { isBasic: true } && BasicItemGrid != null
            ? AddCell(BasicCellPrefab.Alive() ?? OfferCellPrefab!, BasicItemGrid, data)
            : AddCell(OfferCellPrefab!, ItemGrid, data);
        cell.GetInChildren<OrderStamp>(includeInactive: true)!.Show(Customers.Of(data.itemId));
        return cell;
    }

    protected override void LayOut()
    {
        base.LayOut();
        BasicItemGrid.Alive()?.Reposition();
        var taken = ItemGrid.Owner.Children.Count;
        var room = taken > PlacesInRow ? FreePlaces.Length : PlacesInRow;
        foreach (var (i, place) in FreePlaces.Index())
            place.Active = i >= taken && i < room;
        Later.Show(taken < room);
        if (Later != null && taken < room)
            Later.Position = FreePlaces[taken].Position;
        truck.Active = room == PlacesInRow;
        smallTruck.Active = room > PlacesInRow;
        handed = (truck.Active ? truck : smallTruck).GetInChildren<HandedGoods>();
        GatherCustomers();
    }

    protected override void OfferCellSoldCallback(MerchantOfferCell cell)
    {
        WQEngineNotifications.RaiseDeed(DeedKind.OrderSent);
        Customers.Thank(cell.data!.itemId);
        base.OfferCellSoldCallback(cell);
    }

    private void GatherCustomers() =>
        Customers.Gather(_merchant!.GetOffers().Where(static offer => offer.state != "wait").Select(static offer => offer.itemId));
}
