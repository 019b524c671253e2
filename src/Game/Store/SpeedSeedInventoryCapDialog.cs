using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>There is no room for more speed seeds. What friends sent waits.</summary>
public class SpeedSeedInventoryCapDialog : Component
{
    public Label CountLabel;

    /// <summary>True, and the player knows, when nothing more fits in.</summary>
    public static bool IsFull()
    {
        var isFull = InventoryHelper.Currency is { } purse && purse.GetCount(FastFinish.SpeedSeed) >= purse.GetMaxValue(FastFinish.SpeedSeed);
        if (isFull)
            WQUIManager.Instance?.OpenCustomDialog<SpeedSeedInventoryCapDialog>();
        return isFull;
    }

    public override void Start()
    {
        var most = InventoryHelper.Currency!.GetMaxValue(FastFinish.SpeedSeed);
        CountLabel.Text = VLoc.T2(
            "Dialogs", "SpeedSeedInventoryMax_count", "current", LocaleFormatter.formatNumber(Math.Min(most, InventoryHelper.CountOf(FastFinish.SpeedSeed))), "max", LocaleFormatter.formatNumber(most)) ?? "";
    }
}
