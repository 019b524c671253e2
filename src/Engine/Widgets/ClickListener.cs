using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Lets code listen to the touches of any object that has a collider; each handler replaces the one before.</summary>
public class ClickListener : Component
{
    public Action<SceneObject>? Clicked;
    public Action<SceneObject, bool>? Pressed;
    public Action<SceneObject, Vector2>? Dragged;
    public Action<SceneObject, SceneObject>? Dropped;

    public static ClickListener Of(SceneObject target) => target.GetOrAdd<ClickListener>();

    [Callable]
    public void OnClick() => Clicked?.Invoke(Owner);

    [Callable]
    public void OnPress(bool pressed) => Pressed?.Invoke(Owner, pressed);

    [Callable]
    public void OnDrag(Vector2 delta) => Dragged?.Invoke(Owner, delta);

    [Callable]
    public void OnDrop(SceneObject dragged) => Dropped?.Invoke(Owner, dragged);
}
