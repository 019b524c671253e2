namespace Shopvane;

/// <summary>The badge over a parked car: whose it is, and what it has earned so far.</summary>
public class MarketCarOwnerDetails : MarketParkTimer
{
    public Sprite userIcon;
    public Label lblUserName, lblTotalEarns;

    /// <summary>The backgrounds for the player's own car and for everybody else's.</summary>
    public SceneObject Bg_Self, Bg_Others;

    /// <summary>Shown when the player's own car has earned all it can here.</summary>
    public SceneObject ready;

    public void SetUp(Park park)
    {
        IconManager.ShowOwnHead(park.carUserHeadIcon, userIcon);
        lblUserName.Text = park.CarOwner;
        Bg_Self.Active = park.carUid == ParkSystemManager.SelfUid;
        Bg_Others.Active = !Bg_Self.Active;
        ParkTimer(park.car);
    }

    protected override void ShowTime(Car car, int seconds)
    {
        lblTotalEarns.Text = LocaleFormatter.formatNumber(car.GetCarEarn(seconds));
        ready.Active = Bg_Self.Active && car.IsDone;
    }
}
