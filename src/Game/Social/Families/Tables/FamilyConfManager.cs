namespace QXFamily;

/// <summary>What families do and get, from the tables in "config/family". Of several rows that fit, the first counts.</summary>
public static class FamilyConfManager
{
    private static readonly PerRun<List<FamilySkillDescConf>> Skills = Table<FamilySkillDescConf>("skills-texts", "FamilySkillDescs>0>FamilySkillDesc");
    private static readonly PerRun<List<FamilyTaskConf>> AllTasks = Table<FamilyTaskConf>("tasks", "FamilyTasks>0>FamilyTask");
    private static readonly PerRun<List<FamilyTaskRewardConf>> Boxes = Table<FamilyTaskRewardConf>("box-rewards", "FamilyTaskRewards>0>FamilyTaskReward");
    private static readonly PerRun<List<FamilyLevelConf>> Levels = Table<FamilyLevelConf>("levels", "FamilyLevels>0>FamilyLevel");
    private static readonly PerRun<List<FamilyNewsConf>> News = Table<FamilyNewsConf>("news", "FamilyNews>0>News");
    private static readonly PerRun<List<FamilyGiftConf>> Gifts = Table<FamilyGiftConf>("gifts", "FamilyGifts>0>FamilyGift");

    public static IReadOnlyList<FamilyTaskConf> Tasks => AllTasks.Value;

    public static int GetMaxFamilyLevel => Levels.Value[^1].level;

    public static FamilyTaskConf? getTaskConf(int id) => AllTasks.Value.Find(task => task.id == id);

    /// <summary>The row of a level; null beyond the last one.</summary>
    public static FamilyLevelConf? getLevelConf(int level) => Levels.Value.Find(row => row.level == level);

    /// <summary>The level of a family whose members have contributed this much.</summary>
    public static int LevelFor(int prosperity) => Levels.Value.FindLast(row => row.needContri <= prosperity)?.level ?? 1;

    /// <summary>What a family of this level does faster.</summary>
    public static IEnumerable<FamilySkillDescConf> SkillsAt(int level) => Skills.Value.Where(skill => skill.level == level);

    /// <summary>What may be in the first box of a day, in the second, and so on.</summary>
    public static List<FamilyTaskRewardConf> GetBoxRewards(int times) => Boxes.Value.FindAll(row => row.times == times);

    /// <param name="time">The time of day, written as in the table.</param>
    /// <param name="weekofday">"1" for Mondays; null for every day.</param>
    public static List<FamilyNewsConf> GetNews(string time, string? weekofday) => News.Value.FindAll(row => row.time == time && row.weekofday == weekofday);

    /// <summary>Lines that come again and again, with this time between them.</summary>
    public static List<FamilyNewsConf> GetTips(string interval) => News.Value.FindAll(row => row.intervaltime == interval);

    public static FamilyGiftConf? GetGift(FamilyGiftType type, int job = 0, int level = 0) =>
        Gifts.Value.Find(gift => gift.type == (int)type && gift.job == job && gift.level == level);

    private static PerRun<List<T>> Table<T>(string name, string rows) where T : class, new() => new(() =>
        Assets.Load<TextAsset>("config/family/" + name) is { } file
            ? [.. new XmlTable(file).Records<T>(rows)]
            : []);
}
