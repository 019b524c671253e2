namespace Shopvane;

/// <summary>Shows and hides the HUD for scripted actions.</summary>
public static class GameProtoActions
{
    /// <summary>Slides the whole HUD out of the way or back. If elements are named, separated by commas, only those are hidden or shown.</summary>
    public static void ToggleHUD(bool enabled, string? hudObjectNames)
    {
        if (WQUIManager.Instance.Alive()?.CurrentHud.Alive() is not { } hud)
            return;
        if (string.IsNullOrEmpty(hudObjectNames))
        {
            if (enabled)
            {
                if (!IsRoomTaken())
                    HUDTween.RaiseReset(HUDTweenType.disperse);
                MarketHudTween.RaiseReset(HUDTweenType.disperse);
            }
            else
            {
                HUDTween.RaiseTween(HUDTweenType.disperse);
                MarketHudTween.RaiseTween(HUDTweenType.disperse);
            }
            return;
        }
        foreach (var name in hudObjectNames.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            hud.Owner.Find(name).Show(enabled);
    }

    /// <summary>Whether a window is open that brings back the HUD itself when it closes. A lesson may end inside a workshop, for example.</summary>
    private static bool IsRoomTaken() => WQUIManager.Instance?.GetOpenedDialogs()?.Any(static dialog =>
        !dialog.IsClosing && (dialog.Get<CraftingDialog>() != null || dialog.Get<Market>() != null || dialog.Get<HideHud>() != null)) == true;
}
