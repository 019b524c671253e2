namespace Shopvane;

/// <summary>The stalls by the water: the player's own, friends' and those of the whole valley.</summary>
public sealed class SeafarerManager_New : TradeMarket
{
    private const string MarketStand = "Market_Stand_01";

    public static SeafarerManager_New? Instance { get; private set; }

    public static int UnlockLevel => WQProtoDatabase.GetDataByTypeAndId<ProtoBuilding>(MarketStand)?.levelUnlock ?? 0;

    protected override string Logic => "Shop";

    public override void Attached() => Instance = this;

    /// <summary>Opens the stalls, or tells from which level on there are any.</summary>
    public static void OpenBuyDialog(TradingTab tab)
    {
        if (WQLevelManager.CurLevel < UnlockLevel)
            TellLocked();
        else
            WQUIManager.Instance?.OpenCustomDialog<CommunityDialog>()?.Setup(tab);
    }

    public static void TellLocked() => GenericLockedPanel.SpawnGenericLockedDialog(
        UnlockLevel, "seafarer_intro_title", "seafarer_locked_unlockLevel", "seafarer_locked_message", GenericLockedPanel.IconType.Farmstand);

    /// <summary>Opens the stall of the friend who is being visited.</summary>
    public static void Request_GetFriend()
    {
        if (NeighborVisitManager.curFriendInfo is { } friend)
            WQUIManager.Instance?.OpenCustomDialog<FriendSellDialog>()?.Setup(friend);
    }
}
