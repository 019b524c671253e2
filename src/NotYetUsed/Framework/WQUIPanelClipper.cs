namespace Shopvane;

/// <summary>Hides what a panel can't clip, such as figures and particles, as soon as it scrolls out of view.</summary>
public class WQUIPanelClipper : Component
{
    private Panel? _panel;

    public override void Start() => _panel = GetInParents<Panel>();

    public override void LateUpdate()
    {
        if (_panel == null || _panel.Clip is not { } clip)
            return;
        var place = _panel.Owner.ToLocal(Owner.Position);
        var isInside = clip.Contains(new Vector2(place.X, place.Y));
        if (Get<Renderer>() is { } renderer)
            renderer.Enabled = isInside;
        foreach (var child in Owner.Children)
            child.Active = isInside;
    }
}
