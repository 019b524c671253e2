namespace Shopvane;

public partial class SocialNet
{
    private const int NoDistance = -9999, ExpandedMarket = 360;

    /// <summary>The publisher's numbers for reasons to pay, found by how a reason begins. Some depend on the item or workshop that it names.</summary>
    private static readonly (string Reason, Func<string, int> Id, Func<string, int> Page)[] Spendings =
    [
        Row("QuestTaskBuyThrough", 112, 5),
        Row("OrderboardBonusBuyThrough", 113, 6),
        Row("FastFinish", 114, 7),
        Row("POIFastFinish", 115, 3),
        Row("FarmSceneBuyRequirements", 107, 3),
        Row("PrizedAnimalBuyRequirements", 107, 4),
        Row("SiloUpgradeDialog", 116, 8),
        Row("BarnUpgradeDialog", 117, 9),
        Row("jueseUpDialog", 108, 1),
        Row("RoleNormalLevelUp", 121, 1),
        Row("LandExpansionKeyBuyThrough", 101, 12),
        Row("LandExpansionLevelBuyThrough", 101, 12),
        ("MarketPlacementDone", GameCenter.getItemIdByName, static _ => 2),
        Row("PrizeWheel_BuyThroughWait", 102, 13),
        Row("MerchantOfferWaitBuyThrough", 103, 14),
        Row("TradeRentOfferCell", 104, 15),
        Row("global_trading_timer_speedup", 105, 15),
        Row("WholesalerSkipWait", 106, 16),
        Row("MillInteract", 107, 17),
        ("CraftStart", static _ => 107, GameCenter.GetBuildIdByName),
        ("BuyQueueSlots", static _ => 109, GameCenter.GetBuildIdByName),
        Row("TrollRequirements", 110, 32),
        Row("PikesBargeSkipWait", 111, 33),
        Row("MagicCardRemove", 118, 53),
        Row("MoneyTreeScriptCost", 120, 55),
        Row("UpgradeSumpermarket", ExpandedMarket, -1),
    ];

    /// <summary>Tells the publisher what coins and gems are spent on.</summary>
    private static void OnInventoryCurrencyChanged(string reason, string currency, int amount)
    {
        var (coins, gems) = (currency == "coin" ? Math.Abs(amount) : 0, currency == "key" ? Math.Abs(amount) : 0);
        var row = Array.Find(Spendings, row => reason.StartsWith(row.Reason, StringComparison.Ordinal));
        if (row.Reason is null || coins + gems == 0 && row.Reason != "UpgradeSumpermarket")
            return;
        // The cards report what they bring under the same number, so their price is sent as a negative amount.
        if (row.Reason == "MagicCardRemove")
            (coins, gems) = (-coins, -gems);
        var item = reason.Split(':') is [_, var name, ..] ? name : "default";
        GameCenter.SendConsumeTypeLog(row.Id(item), coins, gems, row.Page(item), NoDistance);
    }

    private static (string, Func<string, int>, Func<string, int>) Row(string reason, int id, int page) => (reason, _ => id, _ => page);
}
