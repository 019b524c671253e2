namespace Shopvane;

/// <summary>On dialogs that lead to each other: the farm's HUD makes room until the last of them closes.</summary>
public class DismissFarmHud : Component
{
    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy() => BringBack();

    /// <summary>Now, or when the last dialog has closed.</summary>
    internal static void BringBack() => BringBack("");

    /// <summary>Another dialog, which may know nothing of the HUD, can have opened in this one's place: then it comes back after that.</summary>
    private static void BringBack(string closedDialog)
    {
        WQEngineNotifications.UICloseDialog -= BringBack;
        if (WQUIManager.Instance?.AnyOpenDialogs() == true)
            WQEngineNotifications.UICloseDialog += BringBack;
        else
            HUDTween.RaiseReset(HUDTweenType.disperse);
    }
}
