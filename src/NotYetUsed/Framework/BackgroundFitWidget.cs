namespace Shopvane;

/// <summary>Makes one widget, such as a background, as large as another with some room around it, and puts it there.</summary>
public class BackgroundFitWidget : Component
{
    public Widget sourceWidget, fitTargetWidget;
    public Vector2 padding;

    /// <summary>Else only once.</summary>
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
