namespace Shopvane;

/// <summary>On dialogs that need the whole screen: the HUD leaves when they open and comes back when they close.</summary>
public class HideHud : Component
{
    public override void Awake()
    {
        WQToaster.DismissAllToasters();
        HUDTween.RaiseTween(HUDTweenType.disperse);
    }

    [Callable]
    public void OnDialogClosing() => HUDTween.RaiseReset(HUDTweenType.disperse);
}
