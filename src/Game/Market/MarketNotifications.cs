namespace Shopvane;

/// <summary>The supermarket's events, by which its model, scene, shelves, customers and HUD tell each other what happened.</summary>
public static class MarketNotifications
{
    public static event Action<MarketLevel>? MarketLevelUp;

    public static event Action<int>? MarketPraise;

    public static event Action<int>? MarketPriseLevel;

    public static event Action? ClickNewOperation;

    public static event Action<int>? MarketPopularityChange;

    public static event Action<MarketShelf>? MarketShelfRestockEnd;

    public static event Action<int>? MarketTodayIncomeChange;

    public static event Action<MarketShelfType, MarketShelfLevel>? MarketShelveLevelUp;

    public static event Action<MarketShelfType, MarketShelfLevel>? MarketRestockStart;

    public static event Action<MarketShelfType, MarketShelfLevel>? ShelveRestockEnd;

    public static event Action<MarketShelfType, MarketShelfLevel, MarketGoodType, MarketGoodState>? ShelveGoodStateChange;

    public static event Action<MarketShelfType, MarketShelfLevel, MarketGoodType>? ShelveGoodUnlock;

    public static event Action<MarketShelfType, MarketShelfLevel, MarketGoodType>? ShelveGoodAuthorize;

    public static event Action? NPCAtLimit;

    public static event Action? Goodssellout;

    public static event Action<bool>? MarketShelfHotSell;

    public static event Action? NpcEnterMarket;

    public static event Action? NpcPayMarket;

    public static event Action? NpcLeaveMarket;

    public static event Action? NpcFewerGoods;

    public static event Action? NpcExistGoods;

    public static event Action? NpcCannotBuyGood;

    public static event Action<bool>? MarketProgressEvt;

    public static event Action<MarketDecorateConf>? MarketDecorateSelect;

    public static event Action<bool>? DecorateEditorMode;

    public static event Action<int>? EditorMove;

    public static event Action<bool, DecorateItem>? EnterPlacement;

    public static event Action<string, int>? DecoratePayTips;

    public static event Action<LimitType>? LimitChange;

    public static event Action<LimitType>? LimitBuyed;

    public static event Action? PlayerControl;

    public static event Action? BuyRobot;

    public static event Action? RobotExpire;

    public static event Action<MarketGoodConf>? GoodsUpGrade;

    public static event Action<MarketShopData, JzUpgradeType>? MarketShopUpGrade;

    public static event Action<MarketHouseData, JzUpgradeType>? MarketHouseUpGrade;

    public static event Action<bool>? MarketMask;

    public static event Action<MarketNpcBuyer>? BuyerEnterShop;

    public static event Action<bool>? VisitMarketPark;

    public static event Action? SellCar;

    public static event Action<ulong>? ParkDataChange;

    public static event Action? CarDataChange;

    public static void RaiseMarketLevelUp(MarketLevel level) => MarketLevelUp?.Invoke(level);

    public static void RaiseMarketPraise(int value) => MarketPraise?.Invoke(value);

    public static void RaiseMarketPriseLevel(int priseLevel) => MarketPriseLevel?.Invoke(priseLevel);

    public static void RaiseMarketShelveLevelUp(MarketShelfType kind, MarketShelfLevel level) => MarketShelveLevelUp?.Invoke(kind, level);

    public static void RaiseMarketRestockStart(MarketShelfType kind, MarketShelfLevel level) => MarketRestockStart?.Invoke(kind, level);

    public static void RaiseShelveRestockEnd(MarketShelfType kind, MarketShelfLevel level) => ShelveRestockEnd?.Invoke(kind, level);

    public static void RaiseShelveGoodStateChange(MarketShelfType kind, MarketShelfLevel level, MarketGoodType goods, MarketGoodState state) =>
        ShelveGoodStateChange?.Invoke(kind, level, goods, state);

    public static void RaiseShelveGoodUnlock(MarketShelfType kind, MarketShelfLevel level, MarketGoodType goods) =>
        ShelveGoodUnlock?.Invoke(kind, level, goods);

    public static void RaiseShelveGoodAuthorize(MarketShelfType kind, MarketShelfLevel level, MarketGoodType goods) =>
        ShelveGoodAuthorize?.Invoke(kind, level, goods);

    public static void RaiseNPCAtLimit() => NPCAtLimit?.Invoke();

    public static void RaiseGoodssellout() => Goodssellout?.Invoke();

    public static void RaiseMarketShelfHotSell(bool hotSell) => MarketShelfHotSell?.Invoke(hotSell);

    public static void RaiseNpcEnterMarket() => NpcEnterMarket?.Invoke();

    public static void RaiseNpcPayMarket() => NpcPayMarket?.Invoke();

    public static void RaiseNpcLeaveMarket() => NpcLeaveMarket?.Invoke();

    public static void RaiseNpcFewerGoods() => NpcFewerGoods?.Invoke();

    public static void RaiseNpcExistGoods() => NpcExistGoods?.Invoke();

    public static void RaiseNpcCannotBuyGood() => NpcCannotBuyGood?.Invoke();

    public static void RaiseClickNewOperation() => ClickNewOperation?.Invoke();

    public static void RaisePopularityChange(int value) => MarketPopularityChange?.Invoke(value);

    public static void RaiseMarketShelfRestockEnd(MarketShelf shelf) => MarketShelfRestockEnd?.Invoke(shelf);

    public static void RaiseMarketTodayIncomeChange(int value) => MarketTodayIncomeChange?.Invoke(value);

    public static void RaiseMarketProgressEvt(bool show) => MarketProgressEvt?.Invoke(show);

    public static void RaiseMarketDecorateSelect(MarketDecorateConf conf) => MarketDecorateSelect?.Invoke(conf);

    public static void RaiseDecorateEditorMode(bool isEditor) => DecorateEditorMode?.Invoke(isEditor);

    public static void RaiseEditorMove(int containerID) => EditorMove?.Invoke(containerID);

    public static void RaiseEnterPlacement(bool enter, DecorateItem item) => EnterPlacement?.Invoke(enter, item);

    public static void RaiseDecoratePayTips(string item, int count) => DecoratePayTips?.Invoke(item, count);

    public static void RaiseLimitChange(LimitType type) => LimitChange?.Invoke(type);

    public static void RaiseLimitBuyed(LimitType type) => LimitBuyed?.Invoke(type);

    public static void RaisePlayerControl() => PlayerControl?.Invoke();

    public static void RaiseBuyRobot() => BuyRobot?.Invoke();

    public static void RaiseRobotExpire() => RobotExpire?.Invoke();

    public static void RaiseGoodsUpGrade(MarketGoodConf conf) => GoodsUpGrade?.Invoke(conf);

    public static void RaiseMarketShopUpGrade(MarketShopData data, JzUpgradeType upgradeType) => MarketShopUpGrade?.Invoke(data, upgradeType);

    public static void RaiseMarketHouseUpGrade(MarketHouseData data, JzUpgradeType upgradeType) => MarketHouseUpGrade?.Invoke(data, upgradeType);

    public static void RaiseMarketMask(bool mask) => MarketMask?.Invoke(mask);

    public static void RaiseBuyerEnterShop(MarketNpcBuyer buyer) => BuyerEnterShop?.Invoke(buyer);

    public static void RaiseVisitMarketPark(bool friendPark) => VisitMarketPark?.Invoke(friendPark);

    public static void RaiseSellCar() => SellCar?.Invoke();

    public static void RaiseParkDataChange(ulong uid) => ParkDataChange?.Invoke(uid);

    public static void RaiseCarDataChange() => CarDataChange?.Invoke();
}
