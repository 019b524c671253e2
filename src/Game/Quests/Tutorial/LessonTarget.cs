namespace Shopvane;

/// <summary>What lessons speak of, by the names that they use.</summary>
public static class LessonTarget
{
    private const string Copy = "(Clone)";

    /// <summary>
    /// What a lesson means by a name: a button of the HUD before the rest of the interface, and that before the world. Of several
    /// stumps it is the one in view and on the player's own land; of several fields, one that is sown.
    /// </summary>
    public static SceneObject? Find(string name) =>
        SceneObject.FindAllActive(name).Where(static o => o.Get<Collider>() != null).MinBy(Rank)
        // What came with the land has its plain name, while the name of what was bought ends in "(Clone)".
        ?? SceneObject.FindActive(name) ?? (name.EndsWith(Copy, StringComparison.Ordinal) ? Find(name[..^Copy.Length]) : null);

    /// <summary>Whether this is the name of a thing, with or without "(Clone)".</summary>
    public static bool IsNamed(SceneObject o, string? name) => o.Name.Replace(Copy, "") == name?.Replace(Copy, "");

    /// <summary>Ranks things of the same name. The lowest one is meant.</summary>
    private static (int Distance, bool IsWild, bool IsIdle, float FromMiddle) Rank(SceneObject o) => WQTouchManager.IsOnInterface(o)
        ? (DistanceFromPlayer(o), false, false, 0f)
        : (DistanceFromPlayer(o), LandExpansionManager.IsWild(o.Position), IsIdleField(o), LessonOverlay.DistanceFromMiddle(o));

    private static bool IsIdleField(SceneObject o) => o.GetInChildren<MillStage>().Alive()?.Interact == true;

    private static int DistanceFromPlayer(SceneObject o) =>
        !WQTouchManager.IsOnInterface(o) ? 2 : o.GetInParents<WQHud>() == null ? 1 : 0;
}
