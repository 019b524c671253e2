namespace Shopvane;

/// <summary>What the game saves of the lucky draws.</summary>
public class LuckDrawDataManager : SavedComponent
{
    private readonly List<LuckDrawExclude> excludeList = [];

    /// <summary>Money and tickets that were won, and that the player hasn't seen yet.</summary>
    private readonly List<(string Item, int Amount)> unseen = [];

    /// <summary>Not used any more, but kept for saved games that have it.</summary>
    private int next_SuperRare_SingleLuckDrawTimes;

    public static LuckDrawDataManager? instance { get; private set; }

    /// <summary>When a draw is free again, in Unix seconds; 0 if the free draw was never taken.</summary>
    public long nextFreeSingleLuckDrawTime { get; private set; }

    public bool IsFree => WQTime.CurrentUnix() >= nextFreeSingleLuckDrawTime;

    public override void Attached() => instance = this;

    /// <summary>Whatever has closed the windows of the lucky machine, its money doesn't stay behind.</summary>
    public override void Update()
    {
        if (unseen.Count > 0 && !Attention.IsCovered)
            HandOver();
    }

    public bool IsExcluded(LuckDrawCategoryConf prize) =>
        excludeList.Exists(won => won.category == prize.category && won.commodityID == prize.commodityID)
        || prize.category == CommodityCategory.Goods && !IsLicenceWanted(prize.commodityID)
        || MarketConfManager.instance!.IsOutgrown(prize.name);

    public void TakeFreeDraw() => nextFreeSingleLuckDrawTime = WQTime.DayEndSeconds();

    /// <summary>
    /// Draws prizes. They are the player's in the same frame, whatever happens while they are shown. Only the purse waits for <see cref="HandOver"/>,
    /// or its counters would tell what is in the capsules.
    /// </summary>
    public List<LuckDrawCategoryConf> Draw(LuckDrawVariant variant, bool isTen)
    {
        var drawn = !isTen && Lessons.IsOnRails() && LessonPrize(variant) is { } gift && !IsExcluded(gift) ? [gift] : LuckyMachine.Of(variant).Draw(isTen);
        foreach (var prize in drawn)
        {
            if (prize.category == CommodityCategory.Inventory && WQProtoDatabase.GetSetting($"{prize.commodityID}") is { } currency)
            {
                InventoryHelper.Promise(currency, prize.amount);
                unseen.Add((currency, prize.amount));
            }
            else
            {
                MarketTools.Give(prize.category, prize.commodityID, prize.amount);
            }
            if (prize.category is CommodityCategory.Goods or CommodityCategory.Cloth)
                excludeList.Add(new LuckDrawExclude { classification = prize.classification, category = prize.category, commodityID = prize.commodityID });
        }
        WQGameManager.RequestSaveUserBlob();
        return drawn;
    }

    /// <summary>Puts what was won into the purse, once the capsules are open.</summary>
    public void HandOver()
    {
        foreach (var (item, amount) in unseen)
        {
            InventoryHelper.KeepPromise(item, amount);
            InventoryHelper.Currency?.Add(item, amount, "", allowMaxOverflow: true);
        }
        unseen.Clear();
        WQGameManager.RequestSaveUserBlob();
    }

    protected override void Exchange(SavedFields fields)
    {
        nextFreeSingleLuckDrawTime = fields.WaitEnd("nextFreeSingleLuckDrawTime", nextFreeSingleLuckDrawTime, WQTime.DAY);
        next_SuperRare_SingleLuckDrawTimes = fields.Value("next_SuperRare_SingleLuckDrawTimes", next_SuperRare_SingleLuckDrawTimes);
        fields.Records("luckDrawExclude", excludeList, static (won, _) => won.Key);
    }

    /// <summary>The prize of a draw in a lesson. It is always the same, so that the lesson's texts fit.</summary>
    private static LuckDrawCategoryConf? LessonPrize(LuckDrawVariant variant) => variant == LuckDrawVariant.ValentineDay
        ? MarketConfManager.instance?.GetLuckDrawConf(LuckDrawClassification.SuperRare, CommodityCategory.Decoration, 4034)
        : MarketConfManager.instance?.GetLuckDrawConf(LuckDrawClassification.Rare, CommodityCategory.Cloth, 20001);

    /// <summary>Whether there is a shelf for the goods, and the player may not sell them yet.</summary>
    private static bool IsLicenceWanted(int goods) =>
        SuperMarketMgr.Instance.shelfGoodsDatas.Exists(record => record.id == goods) && !SuperMarketMgr.Instance.isGoodsAuthorize(goods);
}
