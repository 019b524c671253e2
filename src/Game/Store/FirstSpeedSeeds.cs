namespace Shopvane;

/// <summary>Gives a few speed seeds to a player who takes one for the first time, and tells in passing what they do.</summary>
public static class FirstSpeedSeeds
{
    private const string GivenFlag = "speedSeedFTUE";
    private const float NoticeSeconds = 2.5f;

    public static void Give()
    {
        if (!FacebookGiftingManager.IsUnlocked || InventoryHelper.GetFlag(GivenFlag) != 0)
            return;
        var count = (int)WQProtoDatabase.GetSetting("GiftingInitialSpeedSeedGrant");
        InventoryHelper.Currency?.Add(FastFinish.SpeedSeed, count);
        InventoryHelper.SetFlag(GivenFlag, 1);
        ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "SpeedSeed_First", "count", count) ?? "", NoticeSeconds);
    }
}
