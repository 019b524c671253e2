namespace Shopvane;

/// <summary>Points an idle player to what waits for him: an empty shelf in sight, or else the place where it hangs, the way to the farm.</summary>
public class IdleHint : Component
{
    private const float AbovePin = 14f;

    private Vector3 home;

    public override void Awake() => home = Owner.LocalPosition;

    public override void OnEnable() => Point();

    public override void Update() => Point();

    private void Point()
    {
        Owner.LocalPosition = home;
        if (Camera.Showing(Owner.Layer) is { } camera && EmptyShelf() is { } place)
            // Notices pass in front of it.
            Owner.Position = (camera.ViewportToWorld(place) + new Vector3(0f, AbovePin, 0f) * Owner.WorldScale) with { Z = Owner.Position.Z };
    }

    /// <summary>Where the first one is, as a part of the window.</summary>
    private static Vector3? EmptyShelf()
    {
        foreach (var shelf in MarketHud.isVisitMode ? [] : SuperMarket.Instance?.shelfList ?? [])
            if (shelf != null && shelf.shelfOffer is { state: MarketShelfState.NONE } && shelf.shanXingPos.Alive() is { } top
                && Camera.Showing(top.Layer)?.WorldToViewport(top.Position) is { X: > 0f and < 1f, Y: > 0f and < 1f } place)
                return place;
        return null;
    }
}
