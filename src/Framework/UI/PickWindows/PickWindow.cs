namespace Shopvane;

/// <summary>A small window over an object in the world. It is as large as its content.</summary>
public class PickWindow : Component
{
    /// <summary>How long the view moves to show the whole window. After that the player may look elsewhere.</summary>
    private const float SecondsToShow = 1f;

    public SceneObject? ContentLocation;

    /// <summary>Carries the sliced background.</summary>
    public SceneObject? BackgroundLocation;

    /// <summary>The part that grows when the window opens.</summary>
    public SceneObject? TweenLocation;

    /// <summary>Called when the player or the game closes the window, but not when another one replaces it.</summary>
    [Runtime] public Action? DismissAction;

    private readonly double openedAt = Clock.Time;
    private Bounds body;

    /// <summary>Moves the view until the whole window can be seen.</summary>
    public override void LateUpdate()
    {
        if (Clock.Time - openedAt < SecondsToShow && Get<WQUIFollowTarget>()?.HiddenBy(body) is { } hidden && hidden != Vector2.Zero)
            WQUIFollowTarget.PanTowards(hidden);
    }

    public void ResizeBG(SceneObject? contentObject)
    {
        if (contentObject == null || ContentLocation == null)
            return;
        contentObject.SetParent(ContentLocation, keepWorldPose: false);
        body = WidgetBounds.Of(ContentLocation, Owner);
        if (BackgroundLocation == null)
            return;
        var settings = contentObject.Get<PickWindowContent>();
        var size = WidgetBounds.Of(ContentLocation, ContentLocation).Size;
        var padding = settings != null ? settings.Padding : PickWindowContent.StandardPadding;
        var scale = BackgroundLocation.LocalScale;
        if (settings != null && settings.AllowHorizontalResize)
            scale.X = size.X + padding.X;
        if (settings == null || settings.AllowVerticalResize)
            scale.Y = size.Y + padding.Y;
        BackgroundLocation.LocalScale = scale;
    }
}
