namespace Shopvane;

/// <summary>What scripted actions do to the game as a whole.</summary>
public static class GameProtoActions
{
    /// <summary>The whole HUD slides out of the way or back; elements by their names, separated by commas, only disappear.</summary>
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

    /// <summary>A lesson may end inside a workshop: such windows bring the HUD back themselves when they close.</summary>
    private static bool IsRoomTaken() => WQUIManager.Instance?.GetOpenedDialogs()?.Any(static dialog =>
        !dialog.IsClosing && (dialog.Get<CraftingDialog>() != null || dialog.Get<Market>() != null || dialog.Get<HideHud>() != null)) == true;
}
