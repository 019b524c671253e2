namespace Shopvane;

/// <summary>On dialogs that lead to each other: the farm's HUD makes room until the last of them closes.</summary>
public class DismissFarmHud : Component
{
    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy()
    {
        if (WQUIManager.Instance?.AnyOpenDialogs() == false)
            HUDTween.RaiseReset(HUDTweenType.disperse);
    }
}
