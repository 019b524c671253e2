namespace Shopvane;

/// <summary>The sign on a plot beside the farm: whether its level is reached, and whether it can be had now.</summary>
public class ForSaleSignPost : WQTouchBehavior
{
    public Prop picture;

    private ProtoLandExpansion plot;

    public override bool OnTouch(WQGestureEvent gesture) =>
        gesture is WQTapEvent && LandExpansionManager.Instance is { } land && !land.IsPurchased(plot.id) && land.OnTapWorld(plot);

    public void Setup(ProtoLandExpansion expansion)
    {
        plot = expansion;
        SetCoinEligibleStatus();
    }

    public void SetCoinEligibleStatus()
    {
        var land = LandExpansionManager.Instance!;
        picture.Sprite = !land.IsLevelUnlocked(plot) ? "sign-locked" : LandExpansionManager.IsCoinUnlocked(plot) ? "sign-ready" : "sale-sign";
    }
}
