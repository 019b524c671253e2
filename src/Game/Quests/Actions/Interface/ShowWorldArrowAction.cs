namespace Shopvane;

/// <summary>
/// Points at a thing of the world, at a place, or at a part of the interface, as soon as it is there; with an expression, only if that
/// holds. From above, unless the data names another way.
/// </summary>
public class ShowWorldArrowAction(WQProtoAction data) : InstantAction(data)
{
    /// <summary>The data counts in UI units.</summary>
    private const float Unit = 2f / 720f;

    /// <summary>From the middle, in parts of the window: what lies farther out may be hidden by buttons, and comes as near as this.</summary>
    private const float WellInView = 0.32f, Near = 0.17f;

    protected override void Perform()
    {
        if (!Data.expression.EvaluateOrDefault(true))
            return;
        var offset = GetInt(Data.param5) * Unit;
        if (string.IsNullOrEmpty(Data.param4))
            BouncyArrow.AttachArrowToWorld(null, new Vector3(GetFloat(Data.param1), 0f, GetFloat(Data.param2)), ArrowDirection.Down, offset, 0f);
        else if (LessonTarget.Find(Data.param4) is { } target)
        {
            // Over what has a size the arrow finds its height by itself.
            var height = target.Get<Collider>() == null ? offset : 0f;
            var direction = Enum.TryParse<ArrowDirection>(Data.param6, out var way) ? way : ArrowDirection.Down;
            BouncyArrow.AttachArrow(target, direction, height, 0f);
            if (!WQTouchManager.IsOnInterface(target))
                BringIntoView(target);
        }
        else
            TryLater();
    }

    /// <summary>
    /// No farther than needed: the rest of the place stays where the player knows it. A view on its way to whoever speaks would lose
    /// the target again, and stops.
    /// </summary>
    private static void BringIntoView(SceneObject target)
    {
        var distance = LessonOverlay.DistanceFromMiddle(target);
        if ((distance > WellInView || WQRtsCameraController.IsOnItsWay) && WQRtsCameraController.Instance != null)
        {
            var focus = WQRtsCameraController.GetCameraFocus(Vector3.Zero);
            WQRtsCameraController.FocusCameraAt(Vector3.Lerp(target.Position, focus, distance > WellInView ? Near / distance : 1f), null);
        }
    }
}
