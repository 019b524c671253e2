namespace Shopvane;

/// <summary>The first moments of something new in the shop belong to it: the HUD makes room, and bubbles fade away.</summary>
public static class FirstLook
{
    private static readonly PerRun<double> end = new(static () => double.NegativeInfinity);

    public static bool IsOn => Clock.RealTime < end.Value;

    public static void Begin(float seconds)
    {
        end.Value = Clock.RealTime + seconds;
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
    }
}
