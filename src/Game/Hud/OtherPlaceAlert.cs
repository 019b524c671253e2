namespace Shopvane;

/// <summary>On the button between market and farm: a bubble shows while the other place stands still. A tap on the button hides it for a while.</summary>
public class OtherPlaceAlert : Component
{
    private const float Seconds = 1f, QuietSeconds = 600f;

    private static readonly PerRun<double> quietUntil = new(static () => 0.0);

    public SceneObject bubble;

    /// <summary>Whether the button leads to the farm.</summary>
    public bool toFarm;

    /// <summary>Whether most of what grows on the farm waits to be picked.</summary>
    private static bool IsFarmStill
    {
        get
        {
            var grown = SceneObject.FindAll<MillStage>();
            return grown.Count > 0 && grown.Count(static mill => mill.Tap) * 2 > grown.Count;
        }
    }

    /// <summary>Whether there is nothing to buy in the market.</summary>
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
