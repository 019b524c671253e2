namespace Shopvane;

/// <summary>A key that does the same as a touch on a button of the HUD, and closes again what it has opened.</summary>
public class HudKey : Component
{
    /// <summary>What it has opened last.</summary>
    private WQDialog? opened;

    public Key key;

    /// <summary>The window before all others; the market itself is none.</summary>
    public static WQDialog? TopWindow =>
        WQUIManager.Instance?.GetOpenedDialogs()?.LastOrDefault(static dialog => dialog is { IgnoreOpen: false, IsClosing: false });

    public override void Update()
    {
        if (!Keys.WentDown(key) || CloudTransition.flag || MarketHud.IsMasked)
            return;
        if (TopWindow is not { } top)
        {
            // Whoever speaks is heard first, unless he speaks of this button.
            if (FTUENotifDialog.IsShown && !FTUENotifDialog.IsAbout(Owner))
                return;
            Pointer.Tap(Owner);
            opened = TopWindow;
        }
        else if (IsMine(top))
        {
            top.Close();
        }
    }

    /// <summary>Any page of the book is the book.</summary>
    private bool IsMine(WQDialog top) => Get<BookSign>() != null ? top.Get<BookPages>() != null : opened == top;
}
