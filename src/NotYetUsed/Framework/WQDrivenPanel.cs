namespace Shopvane;

/// <summary>Eases a chosen item of a list into its middle, until the player takes hold of the list.</summary>
public class WQDrivenPanel : Component
{
    /// <summary>The list's content, which moves.</summary>
    public SceneObject? Panel;

    /// <summary>How quickly the item comes to the middle.</summary>
    public float Amp = 5f;

    private SceneObject? _forced;
    private bool _mouseDown;

    public void GotoItem(SceneObject item) => _forced = item;

    [Callable]
    public void OnPress(bool pressed)
    {
        _mouseDown = pressed;
        if (pressed)
            _forced = null;
    }

    public override void Update()
    {
        if (_forced == null || _mouseDown || Panel == null)
            return;
        var place = Panel.LocalPosition;
        var goal = -Panel.ToLocal(_forced.Position).X;
        Panel.LocalPosition = place with { X = Maths.Lerp(place.X, goal, 1f - MathF.Exp(-Amp * Clock.UnscaledDelta)) };
    }
}
