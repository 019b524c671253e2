namespace Shopvane;

/// <summary>On anything that can be touched within a dialog of pages: when the finger lets go, its last movement turns a page.</summary>
public class hitzoneforDrag : Component
{
    private TotalLuckDrawDialog? Drag_dialog;
    private Vector2 moveOffset;

    public override void Start() => Drag_dialog = Owner.GetInParents<TotalLuckDrawDialog>();

    [Callable]
    public void OnDrag(Vector2 delta) => moveOffset = delta;

    [Callable]
    public void OnPress(bool pressed)
    {
        if (!pressed)
            Drag_dialog.Alive()?.Swipe(moveOffset.X);
        moveOffset = Vector2.Zero;
    }
}
