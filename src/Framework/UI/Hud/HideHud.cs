namespace Shopvane;

/// <summary>For dialogs: the farm's HUD and all toasters make room for them.</summary>
public class HideHud : Component
{
    /// <summary>The parts that leave. A dialog at the left edge only sends away the buttons there.</summary>
    public HUDTweenType what = HUDTweenType.disperse;

    public override void Awake()
    {
        WQToaster.DismissAllToasters();
        HUDTween.RaiseTween(what);
    }
}
