/*
 * Loads the missions from an XML table and turns the player's deeds into progress on them. Awake
 * fills the list and starts listening to DeedDone; OnDeed then picks the mission that a deed
 * counts for. Most deeds add their amount to the progress, while praise and skill levels overwrite
 * it. The progress itself is kept in the player's flags, which each mission reaches through
 * missonCompleteNum, so the list holds only definitions.
 */
namespace Shopvane;

/// <summary>The supermarket's missions. They count what the player does.</summary>
public class MarketMissionManager : Component
{
    public TextAsset? Asset_MarketMisssion;

    public readonly List<MarketMission> marketMisssionList = [];

    /// <summary>The missions that count sales, for the kinds of goods 1 to 5.</summary>
    private static readonly MarketMissionId[] missionIndex =
        [MarketMissionId.Drinks, MarketMissionId.FrozenFood, MarketMissionId.Snacks, MarketMissionId.HouseholdGoods, MarketMissionId.Fruit];

    /// <summary>
    /// Sales are left out because their mission depends on the kind of goods. A deed that is
    /// neither a sale nor listed here is ignored.
    /// </summary>
    private static readonly Dictionary<DeedKind, MarketMissionId> Deeds = new()
    {
        [DeedKind.LitterSwept] = MarketMissionId.Litter,
        [DeedKind.GoodsOrdered] = MarketMissionId.GoodsOrdered,
        [DeedKind.HotSale] = MarketMissionId.HotSales,
        [DeedKind.RushHour] = MarketMissionId.RushHours,
        [DeedKind.StarCame] = MarketMissionId.Stars,
        [DeedKind.MarketUpgraded] = MarketMissionId.MarketUpgrades,
        [DeedKind.ShelfUpgraded] = MarketMissionId.ShelfUpgrades,
        [DeedKind.Income] = MarketMissionId.Income,
        [DeedKind.PresentTaken] = MarketMissionId.PresentsTaken,
        [DeedKind.CustomerServed] = MarketMissionId.CustomersServed,
    };

    public static MarketMissionManager? Instance { get; private set; }

    public override void Awake()
    {
        Instance = this;
        WQEngineNotifications.DeedDone += OnDeed;
        if (Asset_MarketMisssion != null)
            marketMisssionList.AddRange(new XmlTable(Asset_MarketMisssion).Select("missionDatas>0>missionData").Select(MarketMission.Load));
    }

    public MarketMission? GetMissionById(int id) => marketMisssionList.Find(m => m.id == id);

    /// <summary>
    /// The event is static, so without this a destroyed manager would go on adding progress beside
    /// its successor.
    /// </summary>
    public override void OnDestroy() => WQEngineNotifications.DeedDone -= OnDeed;

    public void OnMissionProcessChanged(int id, int num)
    {
        if (GetMissionById(id) is { } mission)
            mission.missonCompleteNum += num;
    }

    public void OnMissionSellGoods(int goodkind, int num)
    {
        // Kinds count from 1 and the array from 0: kind 2 reads index 1, FrozenFood. Kinds outside
        // 1 to 5 count for no mission.
        if (goodkind >= 1 && goodkind <= missionIndex.Length)
            OnMissionProcessChanged((int)missionIndex[goodkind - 1], num);
    }

    /// <summary>The kind of goods whose sales a mission counts, or 0.</summary>
    public static int KindOf(MarketMissionId id) => Array.IndexOf(missionIndex, id) + 1;

    public void OnMissionPriseChange(int id, int level) => SetProgress(id, level);

    public void OnMissionSkillLevelUp(int id, int level) => SetProgress(id, level);

    private void OnDeed(DeedKind kind, int amount, long which)
    {
        // The kind is the thousands of the goods id: 2003 / 1000 gives 2. The cast to int comes
        // before the division.
        if (kind == DeedKind.GoodsSold)
            OnMissionSellGoods((int)which / 1000, amount);
        else if (Deeds.TryGetValue(kind, out var mission))
            OnMissionProcessChanged((int)mission, amount);
    }

    /// <summary>
    /// Overwrites instead of adding, since callers report a level reached; reporting level 3 twice
    /// leaves 3, not 6. An unknown id changes nothing.
    /// </summary>
    private void SetProgress(int id, int value)
    {
        if (GetMissionById(id) is { } mission)
            mission.missonCompleteNum = value;
    }
}
