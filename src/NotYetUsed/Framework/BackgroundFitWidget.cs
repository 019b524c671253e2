namespace Shopvane;

/// <summary>Makes one widget, such as a background, as large as another with some room around it, and moves it there.</summary>
public class BackgroundFitWidget : Component
{
    public Widget sourceWidget, fitTargetWidget;
    public Vector2 padding;

    /// <summary>Whether to follow the other widget all the time, rather than adapt once.</summary>
    public bool ContinuousUpdate;

    public override void Start() => RefreshWidget();

    public override void LateUpdate()
    {
        if (ContinuousUpdate)
            RefreshWidget();
    }

    public void RefreshWidget()
    {
        var (source, body) = (sourceWidget.Owner, sourceWidget.Body);
        var size = new Vector2(body.Width * source.LocalScale.X, body.Height * source.LocalScale.Y);
        fitTargetWidget.Owner.LocalScale = new Vector3(size + padding, 1f);
        fitTargetWidget.Owner.LocalPosition = source.LocalPosition;
    }
}
