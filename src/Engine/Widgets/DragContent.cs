using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Lets drags that begin on a card inside a draggable panel move that panel. Buttons add it by themselves.</summary>
public class DragContent : Component
{
    private DraggablePanel? panel;

    public override void Start() => panel = GetInParents<DraggablePanel>();

    [Callable]
    public void OnPress(bool pressed) => panel?.OnPress(pressed);

    [Callable]
    public void OnDrag(Vector2 delta) => panel?.OnDrag(delta);
}
