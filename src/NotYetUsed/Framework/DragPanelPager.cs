namespace Shopvane;

/// <summary>Moves a strip of pages back to its page whenever the finger lets go.</summary>
public class DragPanelPager : Component
{
    public DraggablePanel? DragPanel;
    public float pageSize;
    public int page = 1;

    [Callable]
    public void OnPress(bool isPressed)
    {
        if (!isPressed && DragPanel.Alive()?.content is { } content)
            DragPanel!.SpringTo(new Vector2(-pageSize * page, content.LocalPosition.Y));
    }
}
