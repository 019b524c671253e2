namespace Shopvane;

/// <summary>Looking after prized animals earns points. Points lead to stars, and each star adds to what the animals give.</summary>
public partial class RuinBehavior
{
    public const string Mastery = "mastery";

    private const float LeastProgress = 0.05f;

    private int masteryLevel;

    /// <summary>Raised when the animal's number of stars is set.</summary>
    public static event Action<RuinBehavior>? MasteryUpdated;

    [Runtime] public int MasteryPoints { get; set; }

    [Runtime]
    public int MasteryLevel
    {
        get => masteryLevel;
        set
        {
            masteryLevel = value;
            MasteryUpdated?.Invoke(this);
        }
    }

    /// <summary>The loot table for the next finds. Each star of a prized animal can have its own.</summary>
    public string LootTableId => (IsPrizedAnimal ? GetMasteryLootTableId(MasteryLevel) : null) ?? ProtoData?.lootTableId ?? "";

    private ProtoMasteryLevel[] Levels => ProtoData?.masteryLevels ?? [];

    /// <summary>The experience that the finds bring.</summary>
    public int RewardXP => CountFound("xp");

    public void AddMasteryPoints(int amount)
    {
        MasteryPoints += amount;
        UpdateMastery();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Brings stars and points into line. Stars are never lost: points that fall short of them are raised.</summary>
    public void UpdateMastery()
    {
        var reached = LevelFor(MasteryPoints);
        if (reached > MasteryLevel)
            MasteryLevel = reached;
        else if (reached < MasteryLevel)
            MasteryPoints = GetMasteryForLevel(MasteryLevel)?.masteryPointsRequirement ?? MasteryPoints;
    }

    public ProtoMasteryLevel? GetMasteryForPoints(int points) => Levels.TakeWhile(level => level.masteryPointsRequirement <= points).LastOrDefault();

    public ProtoMasteryLevel? GetMasteryForLevel(int level) => Levels.TakeWhile(known => known.masteryLevel <= level).LastOrDefault();

    public int LevelFor(int points) => GetMasteryForPoints(points)?.masteryLevel ?? 0;

    public int GetHighestMasteryLevel() => Levels.Select(static level => level.masteryLevel).DefaultIfEmpty().Max();

    /// <summary>The points between the last star and the next one; 0 when there is no next one.</summary>
    public int GetMasteryPointsToNextLevel(int points, out int pointsIntoCurrentLevel)
    {
        pointsIntoCurrentLevel = 0;
        if (Array.Find(Levels, level => level.masteryPointsRequirement > points) is not { } next)
            return 0;
        var start = GetMasteryForPoints(points)?.masteryPointsRequirement ?? 0;
        pointsIntoCurrentLevel = points - start;
        return next.masteryPointsRequirement - start;
    }

    /// <summary>How full the next star is, from 0 to 1. Once it has begun to fill, it shows at least a little.</summary>
    public float GetMasteryProgressToNextLevel(int points) =>
        GetMasteryPointsToNextLevel(points, out var into) is > 0 and var span && into > 0 ? Math.Max(LeastProgress, (float)into / span) : 0f;

    /// <summary>The mastery points among the finds that wait to be collected.</summary>
    public int GetMasteryAddedAfterTend() => WQGameManager.VisitMode ? 0 : CountFound(Mastery);

    public bool ShouldLevelUpMasteryAfterTend() => LevelFor(MasteryPoints + GetMasteryAddedAfterTend()) > LevelFor(MasteryPoints);

    /// <summary>The items that the next star adds to the finds.</summary>
    public List<string> GetMasteryNextRewards()
    {
        if (LootTableManager.Instance is not { } loot || GetMasteryLootTableId(MasteryLevel + 1) is not { } next)
            return [];
        var known = loot.GetPotentialRewards(LootTableId);
        return [.. loot.GetPotentialRewards(next).Keys.Where(item => !IsPoints(item) && !known.ContainsKey(item))];
    }

    /// <summary>What can be found: experience and mastery first, then the rest, the likeliest first.</summary>
    public List<string> GetPotentialRewards() => LootTableManager.Instance is not { } loot || LootTableId.Length == 0 ? []
        : [.. InOrder(loot.GetPotentialRewards(LootTableId).Keys)];

    public IEnumerable<string> InOrder(IEnumerable<string> rewards) =>
        rewards.OrderByDescending(IsPoints).ThenByDescending(item => LootTableManager.Instance!.GetDropRateRequired(LootTableId, item, null));

    /// <summary>How many of an item the heroes who are there bring back.</summary>
    private int CountFound(string item) =>
        LootTableManager.Instance?.PeekDoobers(LootTableId, HeroManager.Instance?.GetHeroesAtLocation(RecordId), 1).GetValueOrDefault(item) ?? 0;

    private static bool IsPoints(string item) => item is "xp" or Mastery;

    private string? GetMasteryLootTableId(int level) =>
        GetMasteryForLevel(level)?.lootTableId is { Length: > 0 } table && WQProtoDatabase.GetDataByTypeAndId<ProtoLootTable>(table) != null ? table : null;
}
