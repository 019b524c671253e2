namespace Shopvane;

/// <summary>
/// Brings the buttons of farm and shop back as soon as nothing needs their room. Whatever sends them away doesn't have to think of it, and so they can't
/// stay away.
/// </summary>
public class HudRoom : Component
{
    private static readonly PerRun<bool> isNeededByScript = new(static () => false);

    /// <summary>Whether a scripted action keeps the buttons away. That ends with the script, or when a window opens.</summary>
    public static bool IsNeededByScript
    {
        get => isNeededByScript.Value && WQActionManager.Instance is { IsIdle: false };
        set => isNeededByScript.Value = value;
    }

    public override void Update()
    {
        // The script waits as long as the player is in the game's menu, and needs the room again afterwards.
        if (Lessons.AreHidden)
            return;
        // A window that is about to close was open before the script wanted the room.
        if (WQUIManager.Instance?.HasOpenWindow == true)
            IsNeededByScript = false;
        else if (!IsNeededByScript && WQUIManager.Instance?.AnyOpenDialogs() != true)
            BringBack();
    }

    private static void BringBack()
    {
        if (HUDTweenManager.Instance is { beenTweenOut: true } && !WQGameManager.VisitModeLoading)
            HUDTween.RaiseReset(HUDTweenType.disperse);
        if (MarketHUDTweenManager.Instance.Alive() is { beenTweenOut: true } && !FirstLook.IsOn
            && SuperMarket.Instance.Alive()?.curDecorateMode != DecorateMode.Decorate)
            MarketHudTween.RaiseReset(HUDTweenType.disperse);
    }
}
