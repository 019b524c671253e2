using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>There is no room for more speed seeds. What friends sent waits.</summary>
public class SpeedSeedInventoryCapDialog : Component
{
    public Label CountLabel;

    /// <summary>For so many more gifts.</summary>
    public static int Room => Math.Max(0, Most - InventoryHelper.CountOf(FastFinish.SpeedSeed));

    /// <summary>Only gifts wait for room: what was bought or found is never lost.</summary>
    private static int Most => (int)WQProtoDatabase.GetSetting("GiftingFullBag");

    /// <summary>True, and the player knows, when nothing more fits in.</summary>
    public static bool IsFull()
    {
        var isFull = Room == 0;
        if (isFull)
            WQUIManager.Instance?.OpenCustomDialog<SpeedSeedInventoryCapDialog>();
        return isFull;
    }

    public override void Start()
    {
        var held = LocaleFormatter.formatNumber(InventoryHelper.CountOf(FastFinish.SpeedSeed));
        CountLabel.Text = VLoc.T2("Dialogs", "SpeedSeedInventoryMax_count", "current", held, "max", LocaleFormatter.formatNumber(Most)) ?? "";
    }
}
