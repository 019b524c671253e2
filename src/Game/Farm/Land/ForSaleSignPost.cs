namespace Shopvane;

/// <summary>The sign on a plot beside the farm: the level that it asks for, then its price, and whether that is there.</summary>
public class ForSaleSignPost : WQTouchBehavior
{
    public Prop picture;
    public Label text;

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
        var isLocked = !land.IsLevelUnlocked(plot);
        picture.Sprite = isLocked ? "sign-locked" : LandExpansionManager.IsCoinUnlocked(plot) ? "sign-ready" : "sale-sign";
        text.Text = isLocked ? VLoc.T2("Dialogs", "LandSign_Level", "level", plot.unlockLevel) ?? "" : plot.unlockCoins.ToString("N0");
    }
}
