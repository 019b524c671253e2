namespace Shopvane;

/// <summary>
/// Little errands in the market, three at a time and each of another kind. They stay until they are done, and a new one comes for each.
/// Those that are told among today's work come on top.
/// </summary>
public class RandomMissionManager : SavedComponent
{
    private const int Open = 3;
    private const int Period = 7200;

    /// <summary>Nobody is sent for goods that others of their shelf outdo so many times.</summary>
    private const int OutdoneBy = 2;

    /// <summary>Kinds that were not drawn since all were.</summary>
    private readonly List<RandomMissionType> pool = [];

    public List<RandomMission> dailyMissionDatas = [];

    public static RandomMissionManager? Instance { get; private set; }

    private bool IsOneMissing => dailyMissionDatas.Count(RandomMissionItem.IsOwnLine) < Open;

    private static int Income => Market.curPriseLevel * 19600;

    private static SuperMarketMgr Market => SuperMarketMgr.Instance;

    private static MarketConfManager Tables => MarketConfManager.instance!;

    public override void Attached() => Instance = this;

    /// <param name="name">The goods or star that it happened to: some missions want a certain one.</param>
    public static void Count(RandomMissionType type, int amount, string name)
    {
        if (Instance?.dailyMissionDatas.Find(mission => mission.missionType == (int)type) is { } wanted
            && (wanted.missionName.Length == 0 || wanted.missionName == name))
            wanted.completeNum += amount;
    }

    /// <summary>
    /// Those that are open, drawn anew where one is missing, or asks for what nobody sells any more. A star is invited as
    /// soon as the player knows him.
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

    /// <summary>Puts another in its place. False when it is not done, or was collected before: then it must pay nothing.</summary>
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

    /// <summary>A friend's errands are none of the player's.</summary>
    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!WQGameManager.VisitMode)
            base.RestoreFromBlobData(membersAndValues);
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

    /// <summary>Nobody is sent for what the market doesn't have yet.</summary>
    private static bool CanBeDone(RandomMissionType type) => type switch
    {
        RandomMissionType.GoodsSold or RandomMissionType.HotSales => Goods().Count > 0,
        RandomMissionType.Stars => NewStars().Count > 0,
        RandomMissionType.StreetCoins => StreetCoins() > 0,
        RandomMissionType.HousePraise => HousePraise() > 0,
        // A market that never earned as much would need days for it.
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

    /// <summary>Whoever has sold half of what is asked for may sell the rest.</summary>
    private static bool IsOutdated(RandomMission mission) =>
        !mission.IsDone && (RandomMissionType)mission.missionType is RandomMissionType.GoodsSold or RandomMissionType.HotSales
        && !(mission.completeNum * 2 >= mission.targetNum ? Sellable : Goods()).Any(goods => $"{goods.id}" == mission.missionName);

    private static IEnumerable<MarketGoodConf> Sellable => Tables.markeGoods.Where(static goods =>
        goods.MaySell && goods.unlockPrise <= Market.mPrise && Market.shelfDatas.Exists(shelf => shelf.kind == goods.kind));

    /// <summary>What is worth selling now.</summary>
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

    /// <summary>What the street earns in two hours. Three kinds of shops have another way to earn.</summary>
    private static int StreetCoins() => Market.shopDatas
        .Where(static shop => shop.curLevel > 0 && (ShopCategory)shop.category is not (ShopCategory.HotPot or ShopCategory.Toy or ShopCategory.Cake))
        .Sum(static shop => shop.CurShopConf is { outputTime: > 0 } now ? now.currency * (Period / now.outputTime) : 0);

    private static int HousePraise() => Market.houseDatas
        .Where(static house => house.level > 0)
        .Sum(static house => house.CurHouseConf is { ProduceTime: > 0 } now ? now.haoping * (Period / now.ProduceTime) : 0);
}
