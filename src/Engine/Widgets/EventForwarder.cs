using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Passes chosen touches of its object on to another one.</summary>
public class EventForwarder : Component
{
    public SceneObject? target;
    public bool click, press, hover, drag, scroll, drop;

    [Callable]
    public void OnClick() => Pass(click, nameof(OnClick), null);

    [Callable]
    public void OnPress(bool pressed) => Pass(press, nameof(OnPress), pressed);

    [Callable]
    public void OnHover(bool inside) => Pass(hover, nameof(OnHover), inside);

    [Callable]
    public void OnDrag(Vector2 delta) => Pass(drag, nameof(OnDrag), delta);

    [Callable]
    public void OnScroll(float delta) => Pass(scroll, nameof(OnScroll), delta);

    [Callable]
    public void OnDrop(SceneObject dragged) => Pass(drop, nameof(OnDrop), dragged);

    private void Pass(bool wanted, string message, object? argument)
    {
        if (wanted && target != null)
            target.SendMessage(message, argument);
    }
}
