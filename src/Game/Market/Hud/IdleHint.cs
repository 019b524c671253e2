namespace Shopvane;

/// <summary>Points an idle player to something to do: an empty shelf or wanted litter in view or, from its usual place, the way to the farm.</summary>
public class IdleHint : Component
{
    private const float AbovePin = 14f, AboveLitter = 50f;

    /// <summary>How much room the arrow takes above a shelf.</summary>
    private static readonly Vector2 Size = new(44f, 64f);

    private Vector3 home;

    /// <summary>Hidden while it would cover a speech bubble.</summary>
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
        // Z stays as it is, so that notices are drawn in front of the arrow.
        Owner.Position = (camera.ViewportToWorld(PlaceOf(pin)) + new Vector3(0f, above, 0f) * Owner.WorldScale) with { Z = Owner.Position.Z };
        var (foot, size) = (pin.Position, Size * pin.WorldScale.Y);
        arrow.Active = !KeepsClear.IsBubbleIn(new Rect(foot.X - size.X / 2f, foot.Y, size.X, size.Y));
    }

    /// <summary>The first shelf in view that needs the player: the point where its menu opens.</summary>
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

    /// <summary>Where an object is in the window, from 0 to 1 in each direction.</summary>
    private static Vector3 PlaceOf(SceneObject o) => Camera.Showing(o.Layer)?.WorldToViewport(o.Position) ?? -Vector3.One;
}
