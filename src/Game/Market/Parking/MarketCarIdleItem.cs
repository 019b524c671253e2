namespace Shopvane;

/// <summary>The card of a car that the player can park.</summary>
public class MarketCarIdleItem : Component
{
    private MarketCarsIdlePanel parent;
    private Car carData;

    public Sprite icon;
    public Label lblName, lblEarn, lblTime;

    public void SetUp(MarketCarsIdlePanel panel, Car car)
    {
        (parent, carData) = (panel, car);
        icon.SetSpriteToFit(car.Conf.image);
        lblName.Text = car.Conf.name;
        lblEarn.Text = GameText.Of("EarnMin", LocaleFormatter.formatNumber(car.preEarn));
        lblTime.Text = MarketTools.ShortTime(car.parkTimeMax);
    }

    [Callable]
    public void OnPark() => parent.Park(carData);
}
