namespace Shopvane;

/// <summary>Base of components that show a parked car, and every second how long it has stood and what it has earned.</summary>
public abstract class MarketParkTimer : Component
{
    private Car? timed;
    private int parkTimes;

    public override void Update()
    {
        if (timed is { isUse: true } car && car.ParkTimes != parkTimes)
            Tick(car);
    }

    protected void ParkTimer(Car? car)
    {
        timed = car;
        if (car is { isUse: true })
            Tick(car);
    }

    /// <param name="seconds">How long the car has stood, up to its longest stay.</param>
    protected abstract void ShowTime(Car car, int seconds);

    private void Tick(Car car) => ShowTime(car, parkTimes = car.ParkTimes);
}
