namespace Shopvane;

/// <summary>The card of a car: in the garage, parked somewhere, or for sale.</summary>
public class MarketCarItem : MarketParkTimer
{
    private CarConf carConf;
    private Car? carData;

    public Sprite icon;
    public Label lblName, lblEarn;

    /// <summary>One of these is shown: for a car that is for sale, at home, or parked.</summary>
    public SceneObject CarLock, CarIdel, CarPark;

    public Label lblSellPrice;
    public Sprite iconSell;
    public Label lblTimeRemain;

    /// <summary>Leads to the neighbour where the car is parked. Once the car has earned all it can, btnEndPark fetches it instead.</summary>
    public SceneObject btnViewPark, btnEndPark;

    private Currency.Item? Ticket =>
        carConf.upgradeTicket is { } ticket && (carConf.IsForTicketsOnly || InventoryHelper.CountOf(ticket.key) > 0) ? ticket : null;

    private Currency.Item Price => Ticket ?? carConf.upgradeCurrency;

    public void SetUp(CarConf conf)
    {
        Show(conf, null);
        // A dear car hardly earns more a minute than a cheap one. It earns for longer.
        lblEarn.Text = GameText.Of("EarnStay", LocaleFormatter.formatNumber(conf.earn.amount), MarketTools.ShortTime(conf.maxParkTime));
        PriceTag.Show(iconSell, lblSellPrice, Price.key, Price.amount);
        // Players save up tickets, so the price also shows how many there are.
        if (Ticket is { } ticket)
            lblSellPrice.Text = $"{InventoryHelper.CountOf(ticket.key)}/{ticket.amount}";
    }

    public void SetUp(Car car) => Show(car.Conf, car);

    [Callable]
    public void OnBuyCar()
    {
        if (!ParkSystemManager.CarStorageIdle(ParkSystemManager.SelfUid))
        {
            MarketTools.Notice("CarMaxNum");
            return;
        }
        var price = Price;
        if (price == carConf.upgradeTicket && InventoryHelper.CountOf(price.key) < price.amount)
        {
            MarketTools.Notice("LackofJYB", 3f);
            return;
        }
        var question = price == carConf.upgradeTicket ? "ExchangeCarConfirm" : "BuyCarConfirm";
        Question.Ask(carConf.name, GameText.Of(question, Currency.Words(price.key, price.amount)), () => Buy(price), "ui_Buy", carConf.image);
    }

    [Callable]
    public void OnSellCar()
    {
        var (car, price) = (carData!, MarketConfManager.instance!.GetCarConf(carConf.id, 1)!.upgradeCurrency);
        var amount = (int)(price.amount * MarketConst.SellCarEarn);
        Question.Ask(carConf.name, GameText.Of("SellCarConfirm", LocaleFormatter.formatNumber(amount), GameText.Of(price.key)), () =>
        {
            if (!ParkSystemServerManager.Instance!.SellCar(car))
                return;
            MarketRewardsManager.ShowRewards(price.key, amount, icon.Owner);
            MarketTools.ShowMarketToaster(GameText.Of("SellCarTips", carConf.name), 1.5f);
            MarketNotifications.RaiseSellCar();
        }, "ui_Sell", carConf.image, isLoss: true);
    }

    /// <summary>Cars earn at friends' markets, so this opens the list of friends to choose from.</summary>
    [Callable]
    public static void OnPark()
    {
        MarketCarsPanel.Instance!.OnClose();
        WQUIManager.Instance?.OpenCustomDialog<FriendSystemPanel>()?.hintOfFriends = "ui_SendWhere";
    }

    [Callable]
    public void OnViewPark()
    {
        if (MarketVisitOthersManager.Visit((ulong)carData!.parkUid, VisitFocusArea.Parks))
            MarketCarsPanel.Instance!.OnClose();
    }

    [Callable]
    public void OnEndPark()
    {
        var (car, server) = (carData!, ParkSystemServerManager.Instance!);
        var coins = Park.WithBonus(car.GetCarEarn(car.parkTimeMax), MarketConfManager.instance!.GetParkConf(car.parkId, car.parkLevel));
        if (server.GetParkByCar(car) is { } park && ParkSystemServerManager.EndPark(car, park))
            MarketRewardsManager.ShowRewards("coin", coins, icon.Owner);
    }

    [Callable]
    public void OnIntroduce() => MarketCarIntroducePanel.Open(carConf, icon.Owner);

    protected override void ShowTime(Car car, int seconds)
    {
        lblEarn.Text = LocaleFormatter.formatNumber(car.GetCarEarn(seconds));
        lblTimeRemain.Text = car.IsDone ? GameText.Of("VTimeIsUp") : WQTime.SecondsAsFormattedNormal(car.parkTimeMax - seconds);
        btnViewPark.Active = !car.IsDone;
        btnEndPark.Active = car.IsDone;
    }

    private void Show(CarConf conf, Car? car)
    {
        (carConf, carData) = (conf, car);
        icon.SetSpriteToFit(conf.image);
        lblName.Text = conf.name;
        lblEarn.Text = GameText.Of("EarnMin", LocaleFormatter.formatNumber(conf.earn.amount));
        CarLock.Active = car == null;
        CarIdel.Active = car is { isUse: false };
        CarPark.Active = car is { isUse: true };
        ParkTimer(car);
    }

    private void Buy(Currency.Item price)
    {
        if (this == null || !ParkSystemManager.CarStorageIdle(ParkSystemManager.SelfUid) || !InventoryHelper.Pay(price.key, price.amount, "BuyCar"))
            return;
        ParkSystemServerManager.Instance!.BuyCar(ParkSystemManager.SelfUid, carConf.id);
        WQSoundManager.Instance?.PlaySoundEvent("sndMarketHaveNewBuilding");
        MarketTools.ShowMarketToaster(GameText.Of(price == carConf.upgradeTicket ? "ExchangeCarTips" : "BuyCarTips", carConf.name), 1.5f);
        MarketCarsPanel.Instance!.UpdateCapacityMsg();
        SetUp(carConf);
    }
}
