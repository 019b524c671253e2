namespace Shopvane;

/// <summary>Lessons are drawn over everything else, by a camera of their own. This finds where other things are for that camera.</summary>
public static class LessonOverlay
{
    public static readonly Layer Layer = "Lessons";

    /// <summary>Where a point is for the lessons' camera, whichever camera shows it.</summary>
    public static Vector3 PlaceOf(Vector3 point, Layer layer) => PlaceOf(point, Camera.Showing(layer));

    public static Vector3 PlaceOf(Vector3 point, Camera? from) =>
        from == null || Camera.Showing(Layer) is not { } to ? point : to.ViewportToWorld(from.WorldToViewport(point)) with { Z = 0f };

    /// <summary>The distance of an object from the middle of the window, as a share of the window.</summary>
    public static float DistanceFromMiddle(SceneObject o)
    {
        var center = o.Get<Collider>().Alive()?.WorldBounds.Center ?? o.Position;
        return Camera.Showing(o.Layer)?.WorldToViewport(center) is { } place
            ? Vector2.Distance(new Vector2(place.X, place.Y), new Vector2(0.5f))
            : float.MaxValue;
    }
}
