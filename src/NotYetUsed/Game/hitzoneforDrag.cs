namespace Shopvane;

/// <summary>Lets swipes that begin on this object turn the pages of the dialog around it. The finger's last movement decides which way.</summary>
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
