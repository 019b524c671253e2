using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>Tells the player that there is no room for more speed seeds. Those that friends have sent wait.</summary>
public class SpeedSeedInventoryCapDialog : Component
{
    public Label CountLabel;

    /// <summary>How many more speed seeds can be taken from gifts.</summary>
    public static int Room => Math.Max(0, Most - InventoryHelper.CountOf(FastFinish.SpeedSeed));

    /// <summary>Only gifts wait for room: seeds that were bought or found are never lost.</summary>
    private static int Most => (int)WQProtoDatabase.GetSetting("GiftingFullBag");

    /// <summary>Whether no more gifts fit in. If so, the player is told.</summary>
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
