namespace Shopvane;

/// <summary>
/// The rolls of one loot table. Within 1000 rolls, each chance comes true exactly as often as it says, in an order that
/// two saved numbers restore. Every drop takes a number in every roll, whether it can win or not.
/// </summary>
public partial class LootTable(ProtoLootTable protoTable)
{
    public const int SlotsPerQueue = 1000;

    private readonly Dictionary<string, FullCycle> rand = [];

    /// <summary>The seed of the current 1000 rolls, and how many of them have been used.</summary>
    public int RandomSeed, UseCount;

    /// <summary>How often this player got each drop that is limited.</summary>
    public Dictionary<string, int> DooberCounts = [];

    public ProtoLootTable ProtoTable { get; set; } = protoTable;

    public void OnGameDidLoad() => GenerateQueue(RandomSeed, UseCount);

    public void GenerateQueue(int randomSeed, int useCount)
    {
        (RandomSeed, UseCount) = (randomSeed, useCount);
        rand.Clear();
        foreach (var item in ProtoTable.randomDrops.Select(drop => drop.item!).Concat(HeroItems()))
            rand.Add(item, new FullCycle(randomSeed + rand.Count, SlotsPerQueue, useCount));
    }

    /// <summary>Rolls while the result is being read. Read it once, and to the end: reading it again rolls again.</summary>
    public IEnumerable<KeyValuePair<string, int>> DequeueRandomRoll(IEnumerable<string>? heroes) => Roll(heroes, isReal: true);

    /// <summary>What the next roll will give.</summary>
    public IEnumerable<KeyValuePair<string, int>> PeekRandomRoll(IEnumerable<string>? heroes) => Roll(heroes, isReal: false);

    /// <summary>Whether a random drop wins. The drops of a group share the first one's roll and have ranges side by side, so that at most one wins.</summary>
    public static bool CheckRoll(ProtoRandomLootInfo drop, float roll, Dictionary<string, XorGroupInfo> xorMap)
    {
        var low = 0f;
        var rate = drop.GetDropRate();
        if (!string.IsNullOrEmpty(drop.xorGroup))
        {
            if (!xorMap.TryGetValue(drop.xorGroup, out var group))
                xorMap.Add(drop.xorGroup, group = new XorGroupInfo { roll = roll });
            (low, roll) = (group.dropRateAccum, group.roll);
            group.dropRateAccum += rate;
        }
        return low <= roll && roll < low + rate;
    }

    /// <summary>Whether the player may get a drop now.</summary>
    public bool FilterDrop(ProtoFixedLootInfo drop)
    {
        if (drop.maxDoober > 0 && DooberCounts.GetValueOrDefault(drop.item!) >= drop.maxDoober)
            return false;
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(drop.item) is { } item && WQLevelManager.CurLevel < item.levelUnlock)
            return false;
        return drop.filterExpression.EvaluateOrDefault(true);
    }

    public ProtoFixedLootInfo? FindDrop(string id, bool filter) =>
        ProtoTable.fixedDrops.Concat(ProtoTable.randomDrops).Concat(ProtoTable.heroDrops)
            .FirstOrDefault(drop => drop.item == id && (!filter || FilterDrop(drop)));

    public void IncrementDooberCount(ProtoFixedLootInfo drop) =>
        SetDooberCount(drop, DooberCounts.GetValueOrDefault(drop.item!) + 1);

    public void SetDooberCount(ProtoFixedLootInfo? drop, int count)
    {
        if (drop is { maxDoober: > 0 })
            DooberCounts[drop.item!] = count;
    }

    public void ClearDooberCounts() => DooberCounts.Clear();

    private IEnumerable<KeyValuePair<string, int>> Roll(IEnumerable<string>? heroes, bool isReal)
    {
        foreach (var drop in ProtoTable.fixedDrops)
            if (FilterDrop(drop))
                yield return Give(drop, drop.GetAmount());

        var xorMap = new Dictionary<string, XorGroupInfo>();
        foreach (var drop in ProtoTable.randomDrops)
            // A drop that wins but may not be given still uses up its group's chance.
            if (CheckRoll(drop, Next(drop.item!), xorMap) && FilterDrop(drop))
                yield return Give(drop, drop.GetAmount());

        foreach (var item in HeroItems())
        {
            var roll = Next(item);
            if (ComputeHeroDropRate(item, heroes, checkFirstTimeGuarantee: true) <= roll || FindDrop(item, filter: true) is not { } drop)
                continue;
            var result = Give(drop, ComputeHeroAmount(item, heroes));
            if (isReal && drop is ProtoHeroLootInfo hero && IsGuaranteed(hero))
                InventoryHelper.SetFlag(GuaranteeFlag(item), 1);
            yield return result;
        }

        if (isReal && ++UseCount >= SlotsPerQueue)
            GenerateQueue((RandomSeed + rand.Count) % SlotsPerQueue, 0);

        float Next(string item) => (isReal ? rand[item].NextInt() : rand[item].PeekInt()) / (float)SlotsPerQueue;

        KeyValuePair<string, int> Give(ProtoFixedLootInfo drop, int amount)
        {
            if (isReal)
                IncrementDooberCount(drop);
            return new(drop.item!, amount);
        }
    }

    /// <summary>The roll that a group shares, and the chances of those of its drops that have been checked.</summary>
    public sealed class XorGroupInfo
    {
        public float dropRateAccum;
        public float roll;
    }
}
