namespace Shopvane;

/// <summary>Lets a swipe that begins on this object turn one page of the dialog around it, while the finger is still down.</summary>
public class DragHelper : Component
{
    private TotalLuckDrawDialog? dialog;

    /// <summary>Whether this touch can still turn a page.</summary>
    private bool flag;

    public override void Start() => dialog = Owner.GetInParents<TotalLuckDrawDialog>();

    [Callable]
    public void OnPress(bool pressed) => flag = pressed;

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (flag && dialog.Alive()?.Swipe(delta.X) == true)
            flag = false;
    }
}
