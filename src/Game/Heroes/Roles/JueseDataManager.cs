using System.Globalization;

namespace Shopvane;

/// <summary>The player's helpers: how much they shorten waits, their levels and moods, and the coins that lie at their feet.</summary>
public class JueseDataManager : SavedComponent
{
    public const int BestMood = 100, HungryMood = 60;

    private const int UsualMood = 80, SecondsOfMood = 300, CoinFallsADay = 10;
    private const string LastMood = "quiteTime", FallDate = "JueseFallCoinDate", FallsLeft = "JueseFallCoinSurplusNum";

    private static readonly Dictionary<JueseEnum, string> Moods = new()
    {
        [JueseEnum.toboDa1] = "emotionValueToboda", [JueseEnum.toboEr1] = "emotionValueTobor", [JueseEnum.KVH1] = "emotionValueKVH",
    };

    private static readonly JueseCurrency Unknown = new();
    private static readonly PerRun<List<Role>> roles = new(static () => []);

    /// <summary>The tables of levels, and of those who can stand in for the main characters.</summary>
    public TextAsset? jueseTextAsset, Asset_Role;

    public readonly List<GrooveCoinData> GrooveCoinList = [];

    private readonly Dictionary<(int Kind, int Level), JueseCurrency> levels = [];
    private double nextMoodAt;

    public static JueseDataManager? instance { get; private set; }

    /// <summary>The number of the next coin.</summary>
    public long GrooveIndex { get; set; }

    /// <summary>How much helpers shorten a wait, from 0 to 1: for new orders, for what is built, and for what is planted.</summary>
    public static float orderBoardReduce => ReduceOf(JueseEnum.KVH1);

    public static float constructReduce => ReduceOf(JueseEnum.toboEr1);

    public static float reclaimReduce => ReduceOf(JueseEnum.toboDa1);

    /// <summary>The moods of the three main characters, from 0 to 100.</summary>
    public static int emotionValueToboda => MoodOf(JueseEnum.toboDa1)!.Value;

    public static int emotionValueTobor => MoodOf(JueseEnum.toboEr1)!.Value;

    public static int emotionValueKVH => MoodOf(JueseEnum.KVH1)!.Value;

    public override void Attached() => instance = this;

    public override void Start()
    {
        if (jueseTextAsset != null)
            foreach (var row in new XmlTable(jueseTextAsset).Records<JueseCurrency>("Jueses>0>Juese"))
                levels.TryAdd((row.id, row.level), row);
        if (Asset_Role != null)
            readRoleXml(Asset_Role);
        LoseMood((int)(Clock.UnixNow - Prefs.GetFloat(LastMood, Clock.UnixNow)) / SecondsOfMood);
    }

    public override void Update()
    {
        if (Clock.UnixNow > nextMoodAt)
            LoseMood(1);
    }

    /// <summary>A companion's level; 0 for one who isn't here yet.</summary>
    public static int LevelOf(JueseEnum role) => PetManager.GetPetById((int)role)?.Level ?? 0;

    /// <summary>A companion's mood. Null for all but the three main characters.</summary>
    public static int? MoodOf(JueseEnum role) => Moods.TryGetValue(role, out var key) ? Prefs.GetInt(key, UsualMood) : null;

    /// <summary>
    /// The dish that a hungry companion thinks of: the worse its mood, the dearer the dish. Null for one who is content, or can't be fed yet.
    /// </summary>
    public string? WishOf(JueseEnum role)
    {
        if (MoodOf(role) is not (< HungryMood and var mood) || PetManager.GetPetById((int)role) is not { IsLock: false })
            return null;
        var dish = mood switch { >= 40 => 0, >= 20 => 1, _ => 2 };
        return GetJuese(role).Food[dish].Item;
    }

    /// <summary>Lifts the mood of a companion who has eaten.</summary>
    public static void Cheer(JueseEnum role, int more)
    {
        if (MoodOf(role) is not { } mood)
            return;
        Prefs.SetInt(Moods[role], Math.Min(mood + more, BestMood));
        Prefs.Save();
    }

    /// <summary>All roles, in the order of the table.</summary>
    public static IReadOnlyList<Role> GetRoleList() => roles.Value;

    public static List<Role> GetLockRoleList() => roles.Value.FindAll(static role => role.IsLock);

    public static Role? GetRole(JueseEnum type) => roles.Value.Find(role => role.type == (int)type);

    /// <summary>The best role that the player has won for a main character; an empty one if there is none.</summary>
    public static Role GetBestUnlockRole(JueseEnum type)
    {
        var own = roles.Value.FindAll(role => role.type == (int)type && !role.IsLock);
        return own.Find(static role => role.index == 1) ?? own.FindLast(static role => role.index is 0 or 2) ?? new Role();
    }

    /// <summary>The row of a companion's present level.</summary>
    public JueseCurrency GetJuese(JueseEnum kind) => getJueseData(kind, LevelOf(kind));

    /// <summary>The row of a companion's level; an empty one for a level that nobody reaches.</summary>
    public JueseCurrency getJueseData(JueseEnum kind, int level) => levels.GetValueOrDefault(((int)kind, level), Unknown);

    /// <summary>How often coins may still fall today.</summary>
    public static int GetFallCoinSurplusCount()
    {
        if (OnceADay.IsFromToday(FallDate))
            return Prefs.GetInt(FallsLeft);
        Prefs.SetInt(FallsLeft, CoinFallsADay);
        return CoinFallsADay;
    }

    /// <summary>Uses up one of today's falls. False when none is left.</summary>
    public static bool FallCoin()
    {
        if (GetFallCoinSurplusCount() is not (> 0 and var left))
            return false;
        Prefs.SetString(FallDate, Clock.LocalNow.Date.ToString(CultureInfo.InvariantCulture));
        Prefs.SetInt(FallsLeft, left - 1);
        Prefs.Save();
        return true;
    }

    protected override void Exchange(SavedFields fields)
    {
        fields.Records("grooveCoinList", GrooveCoinList, static (coin, _) => coin.id);
        GrooveIndex = fields.Value("GrooveIndex", GrooveIndex);
    }

    private static float ReduceOf(JueseEnum role) => instance.Alive()?.GetJuese(role).reduce ?? 0f;

    private static void readRoleXml(TextAsset table)
    {
        roles.Value = [.. new XmlTable(table).Records<Role>("Roles>0>Role")];
        foreach (var role in roles.Value.Where(static role => role is { IsFree: true, IsLock: true }))
            role.IsLock = false;
    }

    /// <summary>Lowers all moods. If the clock was set back, the steps are negative, and give back what was lost.</summary>
    private void LoseMood(int steps)
    {
        foreach (var (role, key) in Moods)
            Prefs.SetInt(key, Math.Clamp(MoodOf(role)!.Value - steps, 0, BestMood));
        Prefs.SetFloat(LastMood, Clock.UnixNow);
        Prefs.Save();
        nextMoodAt = Clock.UnixNow + SecondsOfMood;
    }
}
