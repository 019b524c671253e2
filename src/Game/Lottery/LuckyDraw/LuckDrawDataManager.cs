namespace Shopvane;

/// <summary>What the game saves of the lucky draws.</summary>
public class LuckDrawDataManager : SavedComponent
{
    private readonly List<LuckDrawExclude> excludeList = [];

    /// <summary>Not used any more, but kept for saved games that have it.</summary>
    private int next_SuperRare_SingleLuckDrawTimes;

    public static LuckDrawDataManager? instance { get; private set; }

    /// <summary>When a draw is free again, in Unix seconds; 0 if the free draw was never taken.</summary>
    public long nextFreeSingleLuckDrawTime { get; private set; }

    public bool IsFree => WQTime.CurrentUnix() >= nextFreeSingleLuckDrawTime;

    public override void Attached() => instance = this;

    public bool IsExcluded(LuckDrawCategoryConf prize) =>
        excludeList.Exists(won => won.category == prize.category && won.commodityID == prize.commodityID)
        || prize.category == CommodityCategory.Goods && !IsLicenceWanted(prize.commodityID)
        || MarketConfManager.instance!.IsOutgrown(prize.name);

    public void TakeFreeDraw() => nextFreeSingleLuckDrawTime = WQTime.DayEndSeconds();

    /// <summary>Draws prizes and hands them over in the same frame, so that the player has them whatever happens while they are shown.</summary>
    public List<LuckDrawCategoryConf> Draw(LuckDrawVariant variant, bool isTen)
    {
        var drawn = !isTen && Lessons.IsOnRails() && LessonPrize(variant) is { } gift && !IsExcluded(gift) ? [gift] : LuckyMachine.Of(variant).Draw(isTen);
        foreach (var prize in drawn)
        {
            MarketTools.Give(prize.category, prize.commodityID, prize.amount);
            if (prize.category is CommodityCategory.Goods or CommodityCategory.Cloth)
                excludeList.Add(new LuckDrawExclude { classification = prize.classification, category = prize.category, commodityID = prize.commodityID });
        }
        WQGameManager.RequestSaveUserBlob();
        return drawn;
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
