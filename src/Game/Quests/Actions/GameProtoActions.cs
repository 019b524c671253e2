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
            HudRoom.IsNeededByScript = !enabled;
            if (!enabled)
            {
                HUDTween.RaiseTween(HUDTweenType.disperse);
                MarketHudTween.RaiseTween(HUDTweenType.disperse);
            }
            return;
        }
        foreach (var name in hudObjectNames.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            hud.Owner.Find(name).Show(enabled);
    }
}
