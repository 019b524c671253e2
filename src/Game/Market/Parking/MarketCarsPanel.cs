namespace Shopvane;

/// <summary>The player's garage, the cars for sale, and the letters with what parked cars have earned.</summary>
public class MarketCarsPanel : Component
{
    private bool isGarageShown;

    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid Grid;

    public DraggablePanel list;

    /// <summary>Shows how many more cars there is room for in the garage.</summary>
    public FreePlaces places;
    public SceneObject StorageTab, StoreTab, MailTab, cars;
    public SystemMessage mails;

    /// <summary>How many cars the player has, and how many there is room for.</summary>
    public Label lblCarNum;
    public SceneObject btnCarportExpand;

    public static MarketCarsPanel? Instance { get; private set; }

    private static ParkSystemServerManager Server => ParkSystemServerManager.Instance!;

    public override void Attached() => Instance = this;

    public override void Start()
    {
        MarketNotifications.SellCar += ShowGarage;
        MarketNotifications.ParkDataChange += OnBayChanged;
        UpdateCapacityMsg();
        // The letters only open first when no car stands idle at home.
        var isIdle = ParkSystemManager.Instance.SelfCars.Any(static car => !car.isUse);
        (!isIdle && MailSystemServerManager.Instance!.lstMailDatas.Count > 0 ? MailTab : StorageTab).SendMessage("OnClick");
    }

    public override void OnDestroy()
    {
        MarketNotifications.SellCar -= ShowGarage;
        MarketNotifications.ParkDataChange -= OnBayChanged;
    }

    [Callable]
    public void OnStorageTabSelected()
    {
        CloseIntroduction();
        ShowGarage();
        list.ResetPosition();
    }

    [Callable]
    public void OnStoreTabSelected()
    {
        CloseIntroduction();
        Show(isGarage: false);
        Grid.Fill<MarketCarItem, CarConf>(MarketConfManager.instance!.marketCarsStore, static (card, conf) => card.SetUp(conf));
        list.ResetPosition();
    }

    [Callable]
    public void OnMore() => StoreTab.SendMessage("OnClick");

    [Callable]
    public void OnMailTabSelected()
    {
        CloseIntroduction();
        cars.Active = false;
        mails.Owner.Active = true;
    }

    [Callable]
    public static void OnExpand()
    {
        if (MarketConfManager.instance!.GetCarportExpand(Server.GetCarCountLimit(ParkSystemManager.SelfUid)) is { } step)
            WQUIManager.Instance?.OpenCustomDialog<MarketCarportExpandPanel>()?.SetUp(step);
        else
            MarketTools.Notice("CarportMaxNum");
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    public void UpdateCapacityMsg()
    {
        places.Room = Server.GetCarCountLimit(ParkSystemManager.SelfUid);
        lblCarNum.Text = $"{ParkSystemManager.Instance.SelfCars.Count}/{places.Room}";
        btnCarportExpand.Active = ParkSystemManager.AbleAddCarCountLimit(ParkSystemManager.SelfUid);
    }

    private static void CloseIntroduction() => MarketCarIntroducePanel.Instance.Alive()?.OnClose();

    private void ShowGarage()
    {
        Show(isGarage: true);
        UpdateCapacityMsg();
        Grid.Fill<MarketCarItem, Car>(ParkSystemManager.Instance.SelfCars.OrderByDescending(static car => car.id), static (card, car) => card.SetUp(car));
    }

    private void Show(bool isGarage)
    {
        cars.Active = true;
        mails.Owner.Active = false;
        isGarageShown = isGarage;
        places.Owner.Active = isGarage;
    }

    /// <summary>A neighbour may send a car home while the player looks at it.</summary>
    private void OnBayChanged(ulong uid)
    {
        if (cars.Active && isGarageShown)
            ShowGarage();
    }
}
