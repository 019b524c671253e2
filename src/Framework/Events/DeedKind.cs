namespace Shopvane;

/// <summary>What players do that is counted somewhere: by daily work, errands, goals, quests. Told by <see cref="WQEngineNotifications.RaiseDeed"/>.</summary>
public enum DeedKind
{
    /// <summary>The game was opened.</summary>
    CameIn,

    /// <summary>With the friend's number.</summary>
    FriendVisited,
    SeedForFriend,
    RanksSeen,
    CropHarvested,
    AnimalHarvested,
    WorkshopJob,
    SmallAnimalsBred,
    CowCaught,
    OrderSent,
    WholesalerServed,

    /// <summary>Goods have come to the storehouse; with their number, as all goods here.</summary>
    GoodsOrdered,
    GoodsLaid,
    GoodsSold,
    CustomerServed,
    PresentTaken,
    LitterSwept,
    HotSale,
    RushHour,

    /// <summary>With the star's number.</summary>
    StarCame,
    StarServed,
    StreetCoins,
    HousePraise,
    Income,
    ShelfUpgraded,
    SkillUpgraded,

    /// <summary>With the new level.</summary>
    MarketUpgraded,
}
