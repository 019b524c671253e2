namespace Shopvane;

/// <summary>
/// Little errands in the market, three at a time and each of a different kind. They stay until
/// they are done, and then a new one comes. Those that are shown with today's work come on top.
/// </summary>
public class RandomMissionManager : SavedComponent
{
    private const int Open = 3;
    private const int Period = 7200;

    /// <summary>No errand asks for goods when others for the same shelf sell for this many times as much.</summary>
    private const int OutdoneBy = 2;

    /// <summary>The kinds that are still to be drawn before any comes again.</summary>
    private readonly List<RandomMissionType> pool = [];

    public List<RandomMission> dailyMissionDatas = [];

    public static RandomMissionManager? Instance { get; private set; }

    private bool IsOneMissing => dailyMissionDatas.Count(RandomMissionItem.IsOwnLine) < Open;

    private static int Income => Market.curPriseLevel * 19600;

    private static SuperMarketMgr Market => SuperMarketMgr.Instance;

    private static MarketConfManager Tables => MarketConfManager.instance!;

    private static IEnumerable<MarketGoodConf> Sellable => Tables.markeGoods.Where(static goods =>
        goods.MaySell && goods.unlockPrise <= Market.mPrise && Market.shelfDatas.Exists(shelf => shelf.kind == goods.kind));

    public override void Attached() => Instance = this;

    /// <param name="name">The id of the goods or star involved: some errands want a certain one.</param>
    public static void Count(RandomMissionType type, int amount, string name)
    {
        if (Instance?.dailyMissionDatas.Find(mission => mission.missionType == (int)type) is { } wanted
            && (wanted.missionName.Length == 0 || wanted.missionName == name))
            wanted.completeNum += amount;
    }

    /// <summary>
    /// The open errands. Replaces those that are missing, or ask for what nobody sells any
    /// more. An errand to invite a star is done as soon as the player knows that star.
    /// </summary>
    public IReadOnlyList<RandomMission> GetMissions()
    {
        dailyMissionDatas.RemoveAll(IsOutdated);
        foreach (var errand in dailyMissionDatas)
            if ((RandomMissionType)errand.missionType == RandomMissionType.Stars
                && int.TryParse(errand.missionName, out var star)
                && MarketStarNpcManager.isNpcUnlocked(star))
                errand.completeNum = errand.targetNum;
        while (IsOneMissing && GetRandommision() is { } drawn)
            dailyMissionDatas.Add(drawn);
        return dailyMissionDatas;
    }

    /// <summary>Puts a new errand in the place of this one. False when it isn't done, or was collected before: then nothing may be paid.</summary>
    public bool Collect(RandomMission mission)
    {
        var place = dailyMissionDatas.IndexOf(mission);
        if (place < 0 || !mission.IsDone)
            return false;
        dailyMissionDatas.RemoveAt(place);
        if (IsOneMissing && GetRandommision() is { } next)
            dailyMissionDatas.Insert(place, next);
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    protected override void Exchange(SavedFields fields) =>
        fields.Records("Farm_DailyRandomMissionData", dailyMissionDatas, static (mission, _) => $"{mission.missionType}");

    private RandomMission? GetRandommision()
    {
        for (var attempt = 0; attempt < 2; attempt++)
        {
            var possible = pool.FindAll(type => !dailyMissionDatas.Exists(open => open.missionType == (int)type) && CanBeDone(type));
            if (possible.Count > 0)
            {
                var type = possible[Rng.Range(0, possible.Count)];
                pool.Remove(type);
                return Make(type);
            }
            pool.Clear();
            pool.AddRange(Enum.GetValues<RandomMissionType>());
        }
        return null;
    }

    /// <summary>Whether the market already has what this kind of errand needs.</summary>
    private static bool CanBeDone(RandomMissionType type) => type switch
    {
        RandomMissionType.GoodsSold or RandomMissionType.HotSales => Goods().Count > 0,
        RandomMissionType.Stars => NewStars().Count > 0,
        RandomMissionType.StreetCoins => StreetCoins() > 0,
        RandomMissionType.HousePraise => HousePraise() > 0,
        // A market that has never earned this much would need days for it.
        RandomMissionType.Income => MarketMissionManager.Instance?.GetMissionById((int)MarketMissionId.Income)?.missonCompleteNum >= Income,
        _ => true,
    };

    private static RandomMission Make(RandomMissionType type)
    {
        var (name, target, grade) = ("", 1, 0);
        switch (type)
        {
            case RandomMissionType.GoodsOrdered or RandomMissionType.GoodsSold:
                var crates = Rng.Range(2, 11);
                (name, target, grade) = (type == RandomMissionType.GoodsSold ? AnyGoods() : "", 5 * crates, (crates - 2) / 2);
                break;
            case RandomMissionType.RushHours:
                target = Rng.Range(1, 4);
                grade = target + 1;
                break;
            case RandomMissionType.Litter:
                grade = Rng.Range(5, 10);
                target = grade * (int)Market.mMarketLevel;
                break;
            case RandomMissionType.Stars:
                var stars = NewStars();
                var star = stars[Rng.Range(0, stars.Count)].id;
                (name, grade) = ($"{star}", star / 2);
                break;
            case RandomMissionType.StreetCoins:
                target = StreetCoins();
                break;
            case RandomMissionType.HousePraise:
                target = HousePraise();
                break;
            case RandomMissionType.Income:
                (target, grade) = (Income, (Market.curPriseLevel - 1) / 4);
                break;
            case RandomMissionType.HotSales:
                name = AnyGoods();
                break;
        }
        return new RandomMission { missionType = (int)type, missionName = name, targetNum = target, rewardgrade = grade };
    }

    /// <summary>
    /// Whether an errand asks for goods that aren't worth selling any more. If half of them are sold, it is enough that they can be sold at all.
    /// </summary>
    private static bool IsOutdated(RandomMission mission) =>
        !mission.IsDone && (RandomMissionType)mission.missionType is RandomMissionType.GoodsSold or RandomMissionType.HotSales
        && !(mission.completeNum * 2 >= mission.targetNum ? Sellable : Goods()).Any(goods => $"{goods.id}" == mission.missionName);

    /// <summary>The goods that are worth selling now.</summary>
    private static List<MarketGoodConf> Goods() =>
    [
        .. Sellable.GroupBy(static goods => goods.kind)
            .SelectMany(static same => same.Where(goods => goods.sellPrice * OutdoneBy > same.Max(static other => other.sellPrice))),
    ];

    private static string AnyGoods()
    {
        var goods = Goods();
        return $"{goods[Rng.Range(0, goods.Count)].id}";
    }

    private static List<MarketStarNpcConf> NewStars() =>
        [.. Tables.marketStarNpcs.Values.Where(static star => star.id < 8 && star.isUnlockConditionAchieved && !MarketStarNpcManager.isNpcUnlocked(star.id))];

    /// <summary>What the shops of the street earn in two hours. Three kinds of shops earn in another way, and are left out.</summary>
    private static int StreetCoins() => Market.shopDatas
        .Where(static shop => shop.curLevel > 0 && (ShopCategory)shop.category is not (ShopCategory.HotPot or ShopCategory.Toy or ShopCategory.Cake))
        .Sum(static shop => shop.CurShopConf is { outputTime: > 0 } now ? now.currency * (Period / now.outputTime) : 0);

    private static int HousePraise() => Market.houseDatas
        .Where(static house => house.level > 0)
        .Sum(static house => house.CurHouseConf is { ProduceTime: > 0 } now ? now.haoping * (Period / now.ProduceTime) : 0);
}
