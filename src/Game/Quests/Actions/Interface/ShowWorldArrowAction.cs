namespace Shopvane;

/// <summary>Points at a thing of the world, at a place, or at a part of the interface, as soon as it is there.</summary>
public class ShowWorldArrowAction(WQProtoAction data) : InstantAction(data)
{
    /// <summary>The data counts in UI units.</summary>
    private const float Unit = 2f / 720f;

    protected override void Perform()
    {
        var offset = GetInt(Data.param5) * Unit;
        if (string.IsNullOrEmpty(Data.param4))
            BouncyArrow.AttachArrowToWorld(null, new Vector3(GetFloat(Data.param1), 0f, GetFloat(Data.param2)), ArrowDirection.Down, offset, 0f);
        else if (LessonOverlay.Find(Data.param4) is { } target)
            // Over what has a size the arrow finds its height by itself.
            BouncyArrow.AttachArrow(target, ArrowDirection.Down, target.Get<Collider>() == null ? offset : 0f, 0f);
        else
            TryLater();
    }
}
