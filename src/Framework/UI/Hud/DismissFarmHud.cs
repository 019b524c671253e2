namespace Shopvane;

/// <summary>For dialogs that lead to each other: the farm's HUD stays out of the way until the last of them closes.</summary>
public class DismissFarmHud : Component
{
    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy() => BringBack();

    /// <summary>Brings the HUD back, now or when the last dialog has closed.</summary>
    internal static void BringBack() => BringBack("");

    /// <summary>Another dialog, which knows nothing of the HUD, may have opened instead of this one: the HUD then comes back after that.</summary>
    private static void BringBack(string closedDialog)
    {
        WQEngineNotifications.UICloseDialog -= BringBack;
        if (WQUIManager.Instance?.AnyOpenDialogs() == true)
            WQEngineNotifications.UICloseDialog += BringBack;
        else
            HUDTween.RaiseReset(HUDTweenType.disperse);
    }
}
