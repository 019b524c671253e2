namespace Shopvane;

/// <summary>A key that does the same as a touch on a button of the HUD, and closes again what it has opened.</summary>
public class HudKey : Component
{
    /// <summary>The window that the key has opened last.</summary>
    private WQDialog? opened;

    public Key key;

    public override void Update()
    {
        if (!Keys.WentDown(key) || CloudTransition.flag || MarketHud.IsMasked)
            return;
        if (WQUIManager.Instance?.TopWindow is not { } top)
        {
            // The player should first hear what is said, unless it is about this button. Behind the game's menu, nobody hears it.
            if (FTUENotifDialog.IsShown && (Lessons.AreHidden || !FTUENotifDialog.IsAbout(Owner)))
                return;
            Pointer.Tap(Owner);
            opened = WQUIManager.Instance?.TopWindow;
        }
        else if (IsMine(top))
        {
            top.Close();
        }
    }

    /// <summary>Whether this key closes the window. For the book's key that is any page of the book.</summary>
    private bool IsMine(WQDialog top) => Get<BookSign>() != null ? top.Get<BookPages>() != null : opened == top;
}
