namespace Shopvane;

/// <summary>
/// Points an idle player to what waits for him: an empty shelf in sight, litter that somebody asked about, or else the place where
/// it hangs, the way to the farm.
/// </summary>
public class IdleHint : Component
{
    private const float AbovePin = 14f, AboveLitter = 50f;

    /// <summary>What the arrow covers over a shelf.</summary>
    private static readonly Vector2 Size = new(44f, 64f);

    private Vector3 home;

    /// <summary>Away while somebody says something where it points.</summary>
    public SceneObject arrow;

    public override void Awake() => home = Owner.LocalPosition;

    public override void OnEnable() => Point();

    public override void Update() => Point();

    private void Point()
    {
        Owner.LocalPosition = home;
        arrow.Active = true;
        if (Camera.Showing(Owner.Layer) is not { } camera || (EmptyShelf() ?? WantedLitter()) is not { } pin)
            return;
        var above = pin.Get<MarketRubbish>() == null ? AbovePin : AboveLitter;
        // Notices pass in front of it.
        Owner.Position = (camera.ViewportToWorld(PlaceOf(pin)) + new Vector3(0f, above, 0f) * Owner.WorldScale) with { Z = Owner.Position.Z };
        var (foot, size) = (pin.Position, Size * pin.WorldScale.Y);
        arrow.Active = !KeepsClear.IsBubbleIn(new Rect(foot.X - size.X / 2f, foot.Y, size.X, size.Y));
    }

    /// <summary>Where the menu of the first one opens.</summary>
    private static SceneObject? EmptyShelf()
    {
        foreach (var shelf in MarketHud.isVisitMode ? [] : SuperMarket.Instance?.shelfList ?? [])
            if (shelf != null && shelf.NeedsHands && shelf.shanXingPos.Alive() is { } top && IsInView(top))
                return top;
        return null;
    }

    private static SceneObject? WantedLitter()
    {
        if (MarketHud.isVisitMode || !MarketGuideManager.IsSweepingWanted)
            return null;
        var first = SuperMarket.Instance.Alive()?.marketRubbishPool.Find(static litter => litter != null);
        return first?.Owner is { } litter && IsInView(litter) ? litter : null;
    }

    private static bool IsInView(SceneObject o) => PlaceOf(o) is { X: > 0f and < 1f, Y: > 0f and < 1f };

    /// <summary>As a part of the window.</summary>
    private static Vector3 PlaceOf(SceneObject o) => Camera.Showing(o.Layer)?.WorldToViewport(o.Position) ?? -Vector3.One;
}
