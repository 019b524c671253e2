namespace Shopvane;

/// <summary>Gifts on the way between two levels.</summary>
public static class MidLevelManager
{
    public static bool MidLevelPopupEnabled() => ExperimentManager.GetExperimentVariant("shopm_midleveldialog") > 1;

    /// <summary>The next gift above an experience.</summary>
    public static ProtoCustomMidLevelDialog? FindNextProtoData(int xp) =>
        WQProtoDatabase.All<ProtoCustomMidLevelDialog>().Where(gift => gift.xpRequirement > xp).MinBy(gift => gift.xpRequirement);

    /// <summary>What the gift will hold, without taking it.</summary>
    public static Dictionary<string, int> PeekRewards(ProtoCustomMidLevelDialog? gift)
    {
        if (gift is null || LootTableManager.Instance is not { } loot)
            return [];
        int tuning = WQProtoDatabase.GetSetting("MidLevelEncouragementTuning");
        var table = tuning switch
        {
            3 => gift.lootTableId3,
            2 => gift.lootTableId2,
            _ => gift.lootTableId,
        };
        return loot.PeekDoobers(table ?? "", null, 1);
    }
}
