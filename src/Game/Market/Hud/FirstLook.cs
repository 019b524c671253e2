namespace Shopvane;

/// <summary>The first moments of something new in the shop belong to it: the HUD makes room, and bubbles fade away.</summary>
public static class FirstLook
{
    private static readonly PerRun<double> end = new(static () => double.NegativeInfinity);

    public static bool IsOn => Clock.RealTime < end.Value;

    public static void Begin(float seconds)
    {
        HideBubbles(seconds);
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
    }

    /// <summary>For what comes while the player may be about to press a button.</summary>
    public static void HideBubbles(float seconds) => end.Value = Clock.RealTime + seconds;
}
