namespace Shopvane;

public abstract partial class WQProtoDatabase
{
    /// <summary>Asked for a setting first, if set.</summary>
    public static Func<string, ProtoSetting?>? GetSettingRedirect;

    /// <summary>Converts to a number, text or expression; a missing one to 0, "" or none.</summary>
    public static ProtoSetting? GetSetting(string key) => GetSettingRedirect?.Invoke(key) ?? GetDataByTypeAndId<ProtoSetting>(key);

    public static ProtoLevel? GetMaxLevel() => All<ProtoLevel>().MaxBy(level => level.level);

    public static ProtoLevel? GetProtoLevelForLevel(int level) => LastLevel(record => record.level <= level);

    public static ProtoLevel? GetProtoLevelForXp(int xp) => LastLevel(record => record.xpRequirement <= xp);

    /// <summary>Levels stand in ascending order: the last before the first that is out of reach.</summary>
    private static ProtoLevel? LastLevel(Func<ProtoLevel, bool> isReached) => All<ProtoLevel>().TakeWhile(isReached).LastOrDefault();
}
