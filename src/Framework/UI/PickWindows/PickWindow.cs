namespace Shopvane;

/// <summary>A small window over a thing in the world. It is as large as what it holds.</summary>
public class PickWindow : Component
{
    public SceneObject? ContentLocation;

    /// <summary>Carries the sliced background.</summary>
    public SceneObject? BackgroundLocation;

    /// <summary>Grows when the window opens.</summary>
    public SceneObject? TweenLocation;

    /// <summary>Runs when the player or the game closes the window, not when another takes its place.</summary>
    [Runtime] public Action? DismissAction;

    public void ResizeBG(SceneObject? contentObject)
    {
        if (contentObject == null || ContentLocation == null)
            return;
        contentObject.SetParent(ContentLocation, false);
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
