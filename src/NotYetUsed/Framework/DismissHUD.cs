namespace Shopvane;

/// <summary>Keeps the HUD away as long as this object exists.</summary>
public class DismissHUD : Component
{
    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy() => HUDTween.RaiseReset(HUDTweenType.disperse);
}
