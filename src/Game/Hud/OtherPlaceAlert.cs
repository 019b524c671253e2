namespace Shopvane;

/// <summary>On the way between market and farm: a bubble while the other place stands still. It goes with the visit, and stays away for a while.</summary>
public class OtherPlaceAlert : Component
{
    private const float Seconds = 1f, QuietSeconds = 600f;

    private static readonly PerRun<double> quietUntil = new(static () => 0.0);

    public SceneObject bubble;

    /// <summary>The button leads to the farm.</summary>
    public bool toFarm;

    /// <summary>Most of what grows there waits to be reaped.</summary>
    private static bool IsFarmStill
    {
        get
        {
            var grown = SceneObject.FindAll<MillStage>();
            return grown.Count > 0 && grown.Count(static mill => mill.Tap) * 2 > grown.Count;
        }
    }

    /// <summary>There is nothing to buy.</summary>
    private static bool IsMarketStill =>
        SuperMarket.Instance.Alive()?.shelfList.FindAll(static shelf => shelf.Owner.Active) is { Count: > 0 } shelves
        && shelves.TrueForAll(static shelf => shelf.IsIdleAndEmpty);

    public override void OnEnable() => StartRoutine(Watch());

    [Callable]
    public static void OnClick() => quietUntil.Value = Clock.RealTime + QuietSeconds;

    private IEnumerator Watch()
    {
        while (true)
        {
            bubble.Active = Clock.RealTime >= quietUntil.Value && !WQGameManager.VisitMode && (toFarm ? IsFarmStill : IsMarketStill);
            yield return Wait.Seconds(Seconds);
        }
    }
}
