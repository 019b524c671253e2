namespace Shopvane;

public abstract partial class WQProtoDatabase
{
    /// <summary>If set, it is asked for a setting before the design data is.</summary>
    public static Func<string, ProtoSetting?>? GetSettingRedirect;

    /// <summary>A setting, which converts to a number, a text or an expression. A missing one becomes 0, "" or null.</summary>
    public static ProtoSetting? GetSetting(string key) => GetSettingRedirect?.Invoke(key) ?? GetDataByTypeAndId<ProtoSetting>(key);

    public static ProtoLevel? GetMaxLevel() => All<ProtoLevel>().MaxBy(level => level.level);

    public static ProtoLevel? GetProtoLevelForLevel(int level) => LastLevel(record => record.level <= level);

    public static ProtoLevel? GetProtoLevelForXp(int xp) => LastLevel(record => record.xpRequirement <= xp);

    /// <summary>The highest level that is reached. Levels are listed in ascending order.</summary>
    private static ProtoLevel? LastLevel(Func<ProtoLevel, bool> isReached) => All<ProtoLevel>().TakeWhile(isReached).LastOrDefault();
}
