namespace Shopvane;

/// <summary>
/// Points an arrow at an object, a position or a part of the interface, as soon as it exists;
/// with an expression, only while that holds. It points from above, unless the data says otherwise.
/// </summary>
public class ShowWorldArrowAction(WQProtoAction data) : InstantAction(data)
{
    /// <summary>One UI unit, in which the data gives the arrow's offset.</summary>
    private const float Unit = 2f / 720f;

    /// <summary>
    /// Distances from the middle, as parts of the window. A target farther out than the first may lie behind buttons, and is brought as near as the second.
    /// </summary>
    private const float WellInView = 0.32f, Near = 0.17f;

    /// <summary>Seconds for which the view waits to follow the arrow. After that, the player has seen it or wants something else.</summary>
    private const float Patience = 20f;

    /// <summary>
    /// Points at the object that the data names, and returns it. Null while there is none, while something still grows there,
    /// or while nobody can be sent there, as when the food for the way is missing.
    /// </summary>
    public static SceneObject? Point(WQProtoAction data)
    {
        if (LessonTarget.Find(data.param4!) is not { } target || MustWait())
            return null;
        // Without stumps on their own land, players can clear something else there.
        if (target.Get<RemovableObstacle>() != null && LandExpansionManager.IsWild(target.Position))
            target = QuestHelp.FindDebris() ?? target;
        // Over a target with a collider, the arrow finds its height by itself.
        var height = target.Get<Collider>() == null ? OffsetOf(data) : 0f;
        BouncyArrow.AttachArrow(target, Enum.TryParse<ArrowDirection>(data.param6, out var way) ? way : ArrowDirection.Down, height, 0f);
        BouncyArrow.KeepWhile(() => !MustWait() && data.expression.EvaluateOrDefault(true));
        return target;

        bool MustWait() => target.Get<MillStage>() is { Wait: true } || target.Get<RuinBehavior>() is { } site && FarmWait.For(site.RecordId) is not null;
    }

    /// <summary>Brings what the arrow points at into view, as soon as that doesn't disturb the player.</summary>
    public static void Follow(SceneObject target) => Routines.Run(WQUIManager.Instance!.Owner, BringIntoView(target));

    protected override void Perform()
    {
        if (string.IsNullOrEmpty(Data.param4))
            BouncyArrow.AttachArrowToWorld(null, new Vector3(GetFloat(Data.param1), 0f, GetFloat(Data.param2)), ArrowDirection.Down, OffsetOf(Data), 0f);
        else if (Sequence.IsLeft || Point(Data) is not { } target)
            TryLater();
        else if (!WQTouchManager.IsOnInterface(target))
            Follow(target);
    }

    private static float OffsetOf(WQProtoAction data) => GetInt(data.param5) * Unit;

    /// <summary>
    /// Moves the view no farther than needed, so that the player doesn't get lost. A view that
    /// is still on its way to somebody who speaks would lose the target again, so it stops.
    /// </summary>
    private static IEnumerator BringIntoView(SceneObject target)
    {
        var end = Clock.RealTime + Patience;
        while (!Attention.CanMoveView && Clock.RealTime < end)
            yield return null;
        if (!Attention.CanMoveView || BouncyArrow.Target != target || WQRtsCameraController.Instance is not { } eye)
            yield break;
        var distance = LessonOverlay.DistanceFromMiddle(target);
        if (distance <= WellInView && !WQRtsCameraController.IsOnItsWay)
            yield break;
        var focus = WQRtsCameraController.GetCameraFocus(Vector3.Zero);
        WQRtsCameraController.FocusCameraAt(Vector3.Lerp(target.Position, focus, distance > WellInView ? Near / distance : 1f), null);
        // The player may also press what floats over the farm, and the camera doesn't hear of that.
        while (WQRtsCameraController.IsOnItsWay && !Pointer.WentDown)
            yield return null;
        if (WQRtsCameraController.IsOnItsWay)
            eye.Stop();
    }
}
