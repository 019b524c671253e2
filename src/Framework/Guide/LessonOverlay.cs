namespace Shopvane;

/// <summary>Lessons stand before everything else and have a camera of their own. This finds the places of things in its space.</summary>
public static class LessonOverlay
{
    public static readonly Layer Layer = "Lessons";

    /// <summary>Where something is seen, whichever camera shows it.</summary>
    public static Vector3 PlaceOf(Vector3 point, Layer layer) => PlaceOf(point, Camera.Showing(layer));

    public static Vector3 PlaceOf(Vector3 point, Camera? from) =>
        from == null || Camera.Showing(Layer) is not { } to ? point : to.ViewportToWorld(from.WorldToViewport(point)) with { Z = 0f };

    /// <summary>In parts of the window, as its camera sees it now.</summary>
    public static float DistanceFromMiddle(SceneObject o)
    {
        var center = o.Get<Collider>().Alive()?.WorldBounds.Center ?? o.Position;
        return Camera.Showing(o.Layer)?.WorldToViewport(center) is { } place
            ? Vector2.Distance(new Vector2(place.X, place.Y), new Vector2(0.5f))
            : float.MaxValue;
    }
}
