namespace Shopvane;

/// <summary>The window of a parked car. Players can fetch their own car at any time, but send a neighbour's off only once it has earned all it can.</summary>
public class MarketCarInParkDetails : MarketParkTimer
{
    private Car car;
    private Park? parkData;
    private ParkOwner parkOwner;
    private SceneObject parked;

    public Sprite icon;
    public Label lblName, lblTime, lblEarn, lblEarnDesc;
    public Slider progress;
    public Button btnEndPark, btnLeaveCar;

    /// <param name="shown">The car in the market, where the coins fly up.</param>
    public void SetUp(Park park, ParkOwner owner, SceneObject shown)
    {
        parkData = park;
        parkOwner = owner;
        car = park.car!;
        parked = shown;
        icon.SetSpriteToFit(car.Picture);
        lblName.Text = GameText.Of("VCarOf", park.CarOwner, car.Conf.name);
        lblEarnDesc.Text = GameText.Of(owner == ParkOwner.Self ? "ParkEarnDesc" : "CarEarnDesc");
        btnEndPark.Owner.Active = owner == ParkOwner.Friend;
        btnLeaveCar.Owner.Active = owner == ParkOwner.Self;
        ParkTimer(car);
    }

    public override void Update()
    {
        base.Update();
        // A neighbour has ended the stay first.
        if (parkData?.Holds(car) == false)
            OnClose();
    }

    [Callable]
    public void OnEndPark() => End(Park.WithBonus(car.GetCarEarn(car.ParkTimes), parkData!.parkConf));

    [Callable]
    public void OnLeaveCar()
    {
        if (!car.IsDone)
            MarketTools.Notice("CarLeaveLimit");
        // The car may leave while the window closes.
        else if (parkData!.Holds(car))
            End(parkData.GetParkEarn(car.parkTimeMax));
    }

    [Callable]
    public void OnIntroduce() => MarketCarIntroducePanel.Open(car.Conf, icon.Owner);

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    protected override void ShowTime(Car car, int seconds)
    {
        progress.Value = (float)seconds / car.parkTimeMax;
        lblTime.Text = car.IsDone ? GameText.Of("VTimeIsUp") : WQTime.SecondsAsFormattedNormal(car.parkTimeMax - seconds);
        lblEarn.Text = LocaleFormatter.formatNumber(parkOwner == ParkOwner.Self ? parkData!.GetParkEarn(seconds) : car.GetCarEarn(seconds));
        btnLeaveCar.IsUsable = car.IsDone;
    }

    private void End(int coins)
    {
        if (!ParkSystemServerManager.EndPark(car, parkData!))
            return;
        OnClose();
        MarketRewardsManager.ShowRewards("coin", coins, parked);
    }
}
