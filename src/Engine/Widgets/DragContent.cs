using System.Numerics;

namespace Shopvane.Engine;

/// <summary>On cards and buttons inside a draggable panel: drags and wheel turns that begin there move the panel.</summary>
public class DragContent : Component
{
    private DraggablePanel? panel;

    public override void Start() => panel = GetInParents<DraggablePanel>();

    [Callable]
    public void OnPress(bool pressed) => panel?.OnPress(pressed);

    [Callable]
    public void OnDrag(Vector2 delta) => panel?.OnDrag(delta);

    [Callable]
    public void OnScroll(float turns) => panel?.OnScroll(turns);
}
