namespace Shopvane;

/// <summary>For dialogs: the farm's HUD makes room for them.</summary>
public class DismissHUD : Component
{
    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);
}
