namespace Shopvane;

/// <summary>Lessons stand before everything else and have a camera of their own. This finds the places of things in its space.</summary>
public static class LessonOverlay
{
    private const string Copy = "(Clone)";

    public static readonly Layer Layer = "Lessons";

    /// <summary>
    /// What a lesson means by a name: a button of the HUD before the rest of the interface, and that before the world. Of several
    /// stumps it is the one in view, on the player's own land and clear of the mist; of several fields, one that is sown.
    /// </summary>
    public static SceneObject? Find(string name) =>
        SceneObject.FindAllActive(name).Where(static o => o.Get<Collider>() != null)
            .MinBy(static o => WQTouchManager.IsOnInterface(o) ? (DistanceFromPlayer(o), false, false, false, 0f)
                : (DistanceFromPlayer(o), LandExpansionManager.IsWild(o.Position), LandExpansionManager.IsMisty(o.Position), IsIdleField(o), DistanceFromMiddle(o)))
        // What came with the land has its plain name, and what was bought says that it is a copy.
        ?? SceneObject.FindActive(name) ?? (name.EndsWith(Copy, StringComparison.Ordinal) ? Find(name[..^Copy.Length]) : null);

    /// <summary>The same thing by either of its names.</summary>
    public static bool IsNamed(SceneObject o, string? name) => o.Name.Replace(Copy, "") == name?.Replace(Copy, "");

    /// <summary>Where something is seen, whichever camera shows it.</summary>
    public static Vector3 PlaceOf(Vector3 point, Layer layer) => PlaceOf(point, Camera.Showing(layer));

    public static Vector3 PlaceOf(Vector3 point, Camera? from) =>
        from == null || Camera.Showing(Layer) is not { } to ? point : to.ViewportToWorld(from.WorldToViewport(point)) with { Z = 0f };

    /// <summary>In parts of the window, as its camera sees it now.</summary>
    public static float DistanceFromMiddle(SceneObject o) =>
        Camera.Showing(o.Layer)?.WorldToViewport(o.Get<Collider>().Alive()?.WorldBounds.Center ?? o.Position) is { } place ? Vector2.Distance(new Vector2(place.X, place.Y), new Vector2(0.5f)) : float.MaxValue;

    private static bool IsIdleField(SceneObject o) => o.GetInChildren<MillStage>().Alive()?.Interact == true;

    private static int DistanceFromPlayer(SceneObject o) =>
        !WQTouchManager.IsOnInterface(o) ? 2 : o.GetInParents<WQHud>() == null ? 1 : 0;
}
