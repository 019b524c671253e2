namespace Shopvane;

/// <summary>
/// Things that players do and that something counts: daily work, errands, goals or quests.
/// They are told by <see cref="WQEngineNotifications.RaiseDeed"/>.
/// </summary>
public enum DeedKind
{
    /// <summary>The game was opened.</summary>
    CameIn,

    /// <summary>A friend was visited. Told with the friend's number.</summary>
    FriendVisited,
    SeedForFriend,
    RanksSeen,
    CropHarvested,
    AnimalHarvested,

    /// <summary>A job was taken out of a workshop. Told with how many goods it made.</summary>
    WorkshopJob,
    SmallAnimalsBred,
    CowCaught,
    OrderSent,
    WholesalerServed,

    /// <summary>Goods have come to the storehouse. Told with the number of the goods, as are all deeds with goods.</summary>
    GoodsOrdered,
    GoodsLaid,
    GoodsSold,
    CustomerServed,
    PresentTaken,
    LitterSwept,
    HotSale,
    RushHour,

    /// <summary>A star came to the market. Told with the star's number.</summary>
    StarCame,
    StarServed,
    StreetCoins,
    HousePraise,
    Income,
    ShelfUpgraded,
    SkillUpgraded,

    /// <summary>The market was upgraded. Told with the new level.</summary>
    MarketUpgraded,
}
