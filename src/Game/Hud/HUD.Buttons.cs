namespace Shopvane;

public partial class HUD
{
    private const string MarketQuest = "FTUE_SuperMarket_01";

    [Callable]
    public static void OnSuperMarketClick()
    {
        if (CloudTransition.flag)
            return;
        CloudTransition.Travel(() =>
        {
            EnterMarket();
            // A player who left the market from down the street comes back to the hall.
            if (StreetWalk.IsFar)
                StreetWalk.ToHall();
        });
    }

    [Callable]
    public static void OnBuildStoreClick() => WQUIManager.Instance?.OpenCustomDialog<Market>();

    [Callable]
    public static void OnMoreCoins() => MarketHud.OfferMore("coin");

    [Callable]
    public static void OnMoreGems() => MarketHud.OfferMore(InventoryHelper.HardCurrency);

    [Callable]
    public static void OnStorageClick()
    {
        var storage = WQUIManager.Instance?.OpenCustomDialog<StorageDialog>();
        // The storage that is nearly full shows first.
        if (storage != null && FarmStorageManager.IsNearlyFull(FarmStorageType.Barn) && !FarmStorageManager.IsNearlyFull(FarmStorageType.Silo))
            storage.SetCategoryByCategoryId(FarmStorageType.Barn);
    }

    private static void EnterMarket()
    {
        if (WQQuestManager.Instance?.GetQuest(MarketQuest) is { runtimeState: ProtoQuestState.Active } quest)
        {
            WQQuestManager.Instance.CompleteQuest(quest, shouldGrantRewards: true);
            FTUEManager.SetOnRails(false);
        }
        if (MarketHudState.Instance is { } market && WQGameStateManager.Instance?.PushGameState(market) != null)
            SuperMarketMgr.Instance.mGameTimes++;
    }
}
