namespace Shopvane;

/// <summary>The window that shows what the next size of the market brings, and sells it. Whoever opened it carries out the change.</summary>
public class UpgradeMarket : Component
{
    private const float TipSeconds = 1.5f;

    /// <summary>More praise than this takes days, even in a market that is large enough to need so much.</summary>
    private const int FarPraise = 10000;

    public Label needKeyLable;
    public Sprite needPayIcon;

    /// <summary>Marks of the praise level that the next size needs.</summary>
    public Sprite[] iconObjArr = [];
    public Label neededPraise;

    /// <summary>Says where praise comes from while there is too little.</summary>
    public Label praiseSources;

    /// <summary>Grey while there is too little praise; a tap then says what is missing.</summary>
    public Sprite buyButton;

    /// <summary>The floor area before and after the upgrade.</summary>
    public Label[] arrLblArea;

    /// <summary>The numbers of freezers, fridges, snack shelves, shelves for household goods, and fruit shelves.</summary>
    public ShelfComparison[] shelves;
    public Sprite curLevelIcon, nextLevelIcon;
    public Label curLevelName, nextLevelName;

    /// <summary>Runs once the upgrade is paid and the dialog closed.</summary>
    public Action? onConfirm;

    public static UpgradeMarket? Instance { get; private set; }

    /// <summary>The next size of the market, once the player has all that it costs.</summary>
    public static MarkeLevelConf? Affordable =>
        MarketConfManager.instance?.GetMarketLevelConf((int)SuperMarketMgr.Instance.marketLevel + 1) is { upgradeItems: var price } next
        && SuperMarketMgr.Instance.mPrise >= next.prise && InventoryHelper.CountOf(price.key) >= price.amount && MarketWay.ToScreen("Build").IsOpen
            ? next : null;

    public override void Awake()
    {
        Instance = this;
        UpdateMsg();
        MarketNotifications.MarketPraise += OnPraise;
    }

    public override void OnDestroy() => MarketNotifications.MarketPraise -= OnPraise;

    /// <summary>The next size of the market, with what is still missing for it. While that is far, the next praise level comes first.</summary>
    public static IEnumerable<Deed> Wish()
    {
        var (market, way) = (SuperMarketMgr.Instance, MarketWay.ToScreen("Build"));
        if (!way.IsOpen || MarketConfManager.instance!.GetMarketLevelConf((int)market.marketLevel + 1) is not { upgradeItems: var price } next)
            yield break;
        var coins = InventoryHelper.CountOf(price.key);
        var missing = new Dictionary<string, int> { ["market_prise"] = next.prise - market.mPrise, [price.key] = price.amount - coins }
            .Where(static part => part.Value > 0).ToList();
        // Money comes and goes, so praise is the longer way.
        var needsPraise = market.mPrise < next.prise;
        var (count, goal) = needsPraise ? (market.mPrise, next.prise) : (coins, price.amount);
        var toPraise = needsPraise ? WayToPraise(price) : null;
        var sources = needsPraise ? PraiseMarks.Sources() : "";
        var isFar = next.prise - market.mPrise > FarPraise;
        var level = market.curPriseLevel + 1;
        if (isFar && MarketConfManager.instance.GetPriseDataByPriseLevel(level) is var praise && praise < next.prise)
        {
            yield return new Deed("wish_praise", "praise", GameText.Of("maintask_0", level), market.mPrise, praise)
            {
                IsWish = true,
                Hint = $"{MarketLevelUpShow.NewGoods(level - 1, level)}\n{sources}".TrimStart(),
                Lead = toPraise,
            };
            // Once is enough.
            sources = "";
        }
        var what = next.novelty is { } novelty ? GameText.Of(novelty) : GameText.Of("SimpLevel", next.name);
        yield return new Deed("wish", next.icon ?? "", VLoc.T2("Dialogs", isFar ? "Hud_FarWish" : "Hud_Wish", "what", what) ?? "", count, goal)
        {
            IsWish = true,
            IsFar = isFar,
            Hint = missing.Count == 0 ? "" : $"{Delay.Missing(missing).Words}\n{sources}".TrimEnd(),
            Lead = missing.Count == 0 ? way.Lead : toPraise,
        };
    }

    public void UpdateMsg()
    {
        var (now, next) = Levels();
        if (now == null || next == null)
            return;
        var tables = MarketConfManager.instance!;
        var praise = tables.GetMarketPriseLevelConfByPriseLevel(tables.GetPriseLevel(next.prise));
        neededPraise.Text = $"{GameText.Of("ui_PraiseNeeded", praise?.level ?? 0)}\n{PraiseMarks.Missing(next.prise)}".TrimEnd();
        PraiseMarks.Show(iconObjArr, praise);
        praiseSources.Text = SuperMarketMgr.Instance.mPrise < next.prise ? PraiseMarks.Sources() : "";
        var tip = "";
        buyButton.gray = !tables.CanUpgrade(ref tip);
        PriceTag.Show(needPayIcon, needKeyLable, next.upgradeItems.key, next.upgradeItems.amount);
        ShowComparison(now, next);
    }

    [Callable]
    public void OnUpgrade()
    {
        if (Get<WQDialog>()!.IsClosing)
            return;
        var tip = "";
        if (!MarketConfManager.instance!.CanUpgrade(ref tip))
        {
            MarketTools.ShowMarketToaster(tip, TipSeconds);
            return;
        }
        if (Levels().Next is not { upgradeItems: var price } next
            || MarketHud.HallOf((MarketLevel)next.level) == null
            || !InventoryHelper.Pay(price.key, price.amount, "UpgradeSumpermarket"))
            return;
        SuperMarketMgr.Instance.SaveConsumeLog(ConsumeType.Expand, price.amount, 1, price.key);
        GameCenter.SendPageTypeLog(2, "11", $"扩建花费{price.amount}{(price.key == "coin" ? "金币" : "现金")}", "");
        WQEngineNotifications.RaiseDeed(DeedKind.MarketUpgraded, which: next.level);
        OnClose();
        onConfirm?.Invoke();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private void OnPraise(int praise) => UpdateMsg();

    /// <summary>The way to what brings praise and can be done now: a shelf to fill, or else the house whose next step brings most.</summary>
    /// <param name="savings">The price of the next market. A house may only cost what is left beside it.</param>
    private static Action? WayToPraise(Currency.Item savings)
    {
        if (SuperMarket.Instance.Alive()?.shelfList.Exists(static shelf => shelf.NeedsHands) == true)
            return MarketWay.ToEmptyShelf.Lead;
        var house = (MarketHousesManager.Instance.Alive()?.MarketHouses ?? []).Where(CanGrow).MaxBy(static house => house.NextPraise);
        return house is null || !MarketWay.ToScreen("Street").IsOpen ? null : MarketWay.ToBuilding(() => house).Lead;

        bool CanGrow(MarketHouseControl house) => house.Owner.ActiveInHierarchy && house.NextPraise > 0 && house.Data.Now!.Price is var price
            && InventoryHelper.CountOf(price.key) >= price.amount + (price.key == savings.key ? savings.amount : 0);
    }

    private static (MarkeLevelConf? Now, MarkeLevelConf? Next) Levels()
    {
        if (SuperMarket.Instance == null || MarketConfManager.instance == null)
            return default;
        var level = (int)SuperMarket.Instance.marketLevel;
        return (MarketConfManager.instance.GetMarketLevelConf(level), MarketConfManager.instance.GetMarketLevelConf(level + 1));
    }

    private void ShowComparison(MarkeLevelConf now, MarkeLevelConf next)
    {
        arrLblArea[0].Text = now.areaValue ?? "";
        arrLblArea[1].Text = next.areaValue ?? "";
        shelves[0].Show(now.iceShelf, next.iceShelf);
        shelves[1].Show(now.drankShelf, next.drankShelf);
        shelves[2].Show(now.snacksShelf, next.snacksShelf);
        shelves[3].Show(now.dailyShelf, next.dailyShelf);
        shelves[4].Show(now.fruitsShelf, next.fruitsShelf);
        ShowLevel(now, curLevelIcon, curLevelName);
        ShowLevel(next, nextLevelIcon, nextLevelName);
        if (next.novelty is { } novelty)
            nextLevelName.Text += " · " + GameText.Of(novelty);
    }

    private static void ShowLevel(MarkeLevelConf level, Sprite picture, Label name)
    {
        picture.SetSpriteToFit(level.icon);
        name.Text = GameText.Of("SimpLevel", level.name);
    }
}
