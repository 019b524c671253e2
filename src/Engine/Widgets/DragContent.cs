using System.Numerics;

namespace Shopvane.Engine;

/// <summary>On cards and buttons inside a draggable panel: drags that begin there move the panel. Buttons do so by themselves.</summary>
public class DragContent : Component
{
    private DraggablePanel? panel;

    public override void Start() => panel = GetInParents<DraggablePanel>();

    [Callable]
    public void OnPress(bool pressed) => panel?.OnPress(pressed);

    [Callable]
    public void OnDrag(Vector2 delta) => panel?.OnDrag(delta);
}
