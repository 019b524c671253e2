namespace Shopvane;

/// <summary>One kind of goods. Prices, times and pictures depend on the level to which the player has upgraded it.</summary>
public class MarketGoodConf
{
    public int id;
    public string? name;
    public int kind;
    public int unlockPrise;
    public bool needAuthorize;
    public int authorizeCoin;
    public int authorizeDiamond;
    public bool authorizeByCoin = true;

    /// <summary>Seconds until an order arrives.</summary>
    public int timeConsuming;

    public int restockDiamond;
    public int rewardPrise;
    public int offlineSellDuration;
    public int offlineSellOdds;
    public float iconScale;

    /// <summary>How likely customers are to choose these goods, relative to the others.</summary>
    public int categoryRate;

    /// <summary>The praise levels that the upgrades of the goods need.</summary>
    public int[] needPrise = new int[MarketConst.MarketGoodsMaxLevel];

    public string? iconStr;
    public string? iconUSStr;
    public string? shelfIconStr;
    public string? restockPriceStr;
    public string? sellPriceStr;
    public string? upgradeTimeStr;
    public string? upgradeCostStr;

    public int level
    {
        get
        {
            foreach (var known in SuperMarketMgr.Instance.goodsUpGradeDatas)
                if (known.id == id)
                    return known.level;
            return 1;
        }

        set
        {
            SuperMarketMgr.AddGoodsUpGradeData(id).level = value;
            WQGameManager.RequestSaveUserBlob();
        }
    }

    public string icon => AtLevel(iconStr);

    public string shelfIcon => AtLevel(shelfIconStr);

    public int restockPrice => XMLNode.ToInt(AtLevel(restockPriceStr));

    public int sellPrice => XMLNode.ToInt(AtLevel(sellPriceStr));

    public int upgradeTime => XMLNode.ToInt(AtLevel(upgradeTimeStr));

    public Currency.Item upgradeCost => new(AtLevel(upgradeCostStr));

    public bool IsBest => level >= MarketConst.MarketGoodsMaxLevel;

    /// <summary>The praise level that the next upgrade needs.</summary>
    public int NeededPraise => IsBest ? 0 : needPrise[level - 1];

    public bool IsPraised => SuperMarketMgr.Instance.curPriseLevel >= NeededPraise;

    /// <summary>Whether the player can pay for the next upgrade, and none is running.</summary>
    public bool CanImprove => !IsBest && IsPraised && !IsImproving && InventoryHelper.CountOf(upgradeCost.key) >= upgradeCost.amount;

    private bool IsImproving => SuperMarketMgr.Instance.goodsUpGradeDatas.Exists(better => better.id == id && better.IsRunning);

    /// <summary>Whether the player may sell these goods: they need no licence, or the player has it.</summary>
    public bool MaySell => !needAuthorize || SuperMarketMgr.Instance.isGoodsAuthorize(id);

    /// <summary>Whether the player's hall has a shelf for these goods. After an upgrade it may still be wrapped.</summary>
    public bool HasShelf => MarketConfManager.instance!.GetMarketLevelConf((int)SuperMarketMgr.Instance.marketLevel)?.ShelvesOf((MarketShelfType)kind) > 0;

    /// <summary>The praise that the market lacks for these goods; null when it is enough. Those that the farm has sent can be sold without.</summary>
    public Delay? Delay => !MaySell && !StoreHouseManager.IsHaveStorage(this) && PraiseMarks.Missing(unlockPrise) is { Length: > 0 } missing
        ? new Delay(GameText.Of("GoodsUnLockedLevelNeed", missing), missing) : null;

    public (string Item, int Count) LicencePrice => authorizeByCoin ? ("coin", authorizeCoin) : ("key", authorizeDiamond);

    public string NameForCureentLanguage() => GameText.Of($"ZGoodsName_{id}");

    /// <summary>The name in small letters, as it is written within a sentence. Labels write it with capital letters.</summary>
    public string NameWithinSentence() => NameForCureentLanguage().ToLowerInvariant();

    public string IconForCurrentLanguage() => IconAt(level);

    public string IconShelfForCurrentLanguage() => shelfIcon;

    public string IconAt(int goodsLevel) => AtLevel(GameCenter.GameLanguage == SystemLanguage.Chinese ? iconStr : iconUSStr, goodsLevel);

    /// <summary>What the goods sell for at this level; 0 for a level without a price.</summary>
    public int SellPriceAt(int goodsLevel) => XMLNode.ToInt(sellPriceStr?.Split('|').ElementAtOrDefault(goodsLevel - 1) ?? "0");

    public static MarketGoodConf Load(XMLNode node)
    {
        var row = new MarketGoodConf
        {
            id = node.Int("id"),
            name = node.Text("desc"),
            kind = node.Int("kind"),
            unlockPrise = node.Int("unlockPrise"),
            needAuthorize = node.Required("authorize") != "0",
            authorizeCoin = node.LenientInt("authorizeCoin"),
            authorizeDiamond = node.LenientInt("authorizeDiamond"),
            timeConsuming = node.Int("timeConsuming"),
            restockDiamond = node.Int("restockDiamond"),
            rewardPrise = node.Int("rewardPrise"),
            offlineSellDuration = node.Int("offlineSellDuration"),
            offlineSellOdds = node.Int("offlineSellOdds"),
            iconScale = node.RequiredFloat("iconScale"),
            categoryRate = node.Int("categoryRate"),
            iconStr = node.Text("icon"),
            iconUSStr = node.Text("iconUS"),
            shelfIconStr = node.Text("shelfIcon"),
            restockPriceStr = node.Text("restockPrice"),
            sellPriceStr = node.Text("sellPrice"),
            upgradeTimeStr = node.Text("upgradeTime"),
            upgradeCostStr = node.Text("upgradeCost"),
        };
        row.authorizeByCoin = row.authorizeCoin != 0;
        row.needPrise = node.Read("needPrise", ReadNeeds);
        return row;
    }

    private static int[] ReadNeeds(string text)
    {
        var needs = new int[MarketConst.MarketGoodsMaxLevel];
        Array.ConvertAll(text.Split('|'), XMLNode.ToInt).CopyTo(needs, 0);
        return needs;
    }

    private string AtLevel(string? list) => AtLevel(list, level);

    /// <summary>The entry for this level, from a list with bars between the entries. The first one if the list has no such entry.</summary>
    private static string AtLevel(string? list, int goodsLevel)
    {
        var entries = (list ?? "").Split('|');
        return goodsLevel >= 1 && goodsLevel <= entries.Length ? entries[goodsLevel - 1] : entries[0];
    }
}
