namespace Shopvane;

/// <summary>On anything that can be touched within a dialog of pages: a swipe turns one page, while the finger is still down.</summary>
public class DragHelper : Component
{
    private TotalLuckDrawDialog? dialog;

    /// <summary>This touch hasn't turned a page yet.</summary>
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
