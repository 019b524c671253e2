namespace Shopvane;

/// <summary>The HUD stays away as long as this object lives.</summary>
public class DismissHUD : Component
{
    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);

    public override void OnDestroy() => HUDTween.RaiseReset(HUDTweenType.disperse);
}
