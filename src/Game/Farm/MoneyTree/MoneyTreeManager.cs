using System.Globalization;

namespace Shopvane;

/// <summary>Knows the money trees: the player's own, the one of the friend who is visited, and that of the friend whom everybody has.</summary>
public sealed partial class MoneyTreeManager : Component
{
    /// <summary>The highest level of a helper.</summary>
    public const int MaxLevel = 30;

    /// <summary>Set to 1 once the player has picked the first crop, which is free and needs no server.</summary>
    internal const string FirstCrop = "firstMoneyTree";

    private const string SavedAt = "mticks";
    private const int FirstCropLevel = 5, VisitorsPart = 5;

    /// <summary>What trees cost and bear, by level.</summary>
    public TextAsset xmlPath;

    /// <summary>What helpers add, by level.</summary>
    public TextAsset xmlPathMate;

    private readonly Dictionary<int, MoneyTreeConfig> configs = [];
    private readonly Dictionary<int, Dictionary<int, MateAddition>> additon = [];

    private double timestamp;

    public static MoneyTreeManager? Instance { get; private set; }

    /// <summary>The player's own tree; null until something is known about it.</summary>
    public MoneyTreeState? myState { get; private set; }

    public MoneyTreeState? otherState { get; private set; }

    public VashTreeState? VashState { get; set; }

    /// <summary>The tree as it stands on the farm.</summary>
    [Runtime] public MoneyTreeScript? MoneyTree { get; set; }

    public MoneyTreeState MyState
    {
        get
        {
            if (myState is null)
                CreateEmptyState();
            return myState!;
        }
        set => myState = value;
    }

    /// <summary>The tree of the friend who is visited. A new one is shown at once.</summary>
    public MoneyTreeState? OtherState
    {
        get => otherState;
        set
        {
            otherState = value;
            MoneyTree.Alive()?.Setup(value);
        }
    }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        foreach (var config in new XmlTable(xmlPath).Rows<MoneyTreeConfig>("Trees>0>Tree"))
            configs[config.lv] = config;
        foreach (var addition in new XmlTable(xmlPathMate).Rows<MateAddition>("RolePluss>0>RolePlus"))
        {
            if (!additon.TryGetValue(addition.id, out var levels))
                additon[addition.id] = levels = [];
            levels[addition.lv] = addition;
        }
    }

    public override void Start()
    {
        timestamp = Clock.RealTime;
        StartRoutine(LoadMoneyTreeState());
        WQEntityChunkManager.LoadAddedEntitiesComplete += AskOnceOnline;
    }

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= AskOnceOnline;

    public override void Update()
    {
        var passed = (float)(Clock.RealTime - timestamp);
        timestamp = Clock.RealTime;
        Grow(myState, passed);
        Grow(VashState, passed);
        // If the answer to planting got lost, the server tells later that the tree grows.
        if (myState is { state: not MoneyTreeState.MT_STATE_SEED } && WQEntityChunkManager.AllEntitiesLoaded)
            MoneyTreeScript.Settle();
        if (otherState is { uid: not 0 })
            Grow(otherState, passed);
        if (VashState is not { state: MoneyTreeState.MT_STATE_MATURE, delayHarvetSeconds: > 0f } raided)
            return;
        raided.delayHarvetSeconds -= Clock.Delta;
        if (raided.delayHarvetSeconds > 0f)
            return;
        raided.Harvest();
        raided.Seed();
    }

    public override void OnApplicationPause(bool pause)
    {
        if (pause)
            SaveAll();
    }

    public override void OnApplicationQuit() => SaveAll();

    /// <summary>What a tree of this level costs and bears: all zeros if the level isn't in the table.</summary>
    public MoneyTreeConfig GetConfig(int lv) => configs.GetValueOrDefault(lv) ?? new MoneyTreeConfig();

    public float GetGrowingSeconds(int lv) => configs.TryGetValue(lv, out var config) ? config.growSeconds : float.MaxValue;

    /// <summary>How much a helper adds, as a part of the whole, such as 0.05.</summary>
    public float GetMateAddition(int id, int lv, int mood) => GetMate(id, lv) is { } mate ? mate.GetPercent(mood) / 1000f : 0f;

    public MateAddition? GetMate(int id, int lv) => additon.GetValueOrDefault(id)?.GetValueOrDefault(lv);

    /// <summary>What a helper adds at the level that it has now; null for none.</summary>
    public MateAddition? GetCurMate(int id) => GetMate(id, JueseDataManager.LevelOf((JueseEnum)id));

    /// <summary>The player's share of a neighbour's tree with this many coins: a small part, and no more than of the player's own tree.</summary>
    public int ShareOf(int coins) => Math.Max(1, Math.Min(coins, GetConfig(WQLevelManager.CurLevel).baseProduct) / VisitorsPart);

    public bool CanStealVash() => VashState is { canSteal: true };

    /// <summary>Gives a new player a free first crop, and everybody else an empty tree.</summary>
    public void CreateEmptyState()
    {
        var guard = JueseDataManager.LevelOf(JueseEnum.KVH1);
        var tree = new MoneyTreeState { uid = SocialNet.UserID, level = WQLevelManager.CurLevel, kelvLevel = guard };
        myState = tree;
        if (Prefs.GetInt(FirstCrop) == 1)
        {
            tree.SaveToLocal();
            return;
        }
        (tree.level, tree.state, tree.canSteal) = (FirstCropLevel, MoneyTreeState.MT_STATE_MATURE, true);
        tree.baseProduct = GetConfig(FirstCropLevel).baseProduct;
        var more = GetMateAddition(MateAddition.MA_TOBO_DA, JueseDataManager.LevelOf(JueseEnum.toboDa1), JueseDataManager.emotionValueToboda);
        tree.product = (int)((1f + more) * tree.baseProduct);
    }

    public void ReturnHome() => MoneyTree.Alive()?.Setup(MyState);

    public void SaveAll()
    {
        Prefs.SetString(SavedAt, Clock.UtcNow.ToBinary().ToString(CultureInfo.InvariantCulture));
        myState?.SaveToLocal();
        VashState?.SaveToLocal();
    }

    private static void Grow(MoneyTreeState? tree, float seconds)
    {
        if (tree is not { state: MoneyTreeState.MT_STATE_GROWING })
            return;
        tree.growingSeconds -= seconds;
        if (tree.growingSeconds > 0f)
            return;
        tree.growingSeconds = 0f;
        tree.SetState(MoneyTreeState.MT_STATE_MATURE);
    }

    /// <summary>Reads the trees and lets them grow for the time since then. The server knows the player's own better, if it answers.</summary>
    private IEnumerator LoadMoneyTreeState()
    {
        var (away, isKnown) = SecondsAway();
        var kept = new MoneyTreeState();
        if (kept.Parse(Prefs.GetString(MoneyTreeState.PREF_KEY), SocialNet.UserID))
        {
            Grow(kept, isKnown ? away : 0f);
            myState = kept;
        }
        LoadVashTree(away, isKnown);
        var isDone = false;
        Request(SocialNet.UserID, (tree, isAnswered) =>
        {
            isDone = true;
            // Without an answer the player keeps the tree as it was saved.
            if (tree is null && !isAnswered)
                return;
            myState = tree;
            if (tree is null)
                Prefs.DeleteKey(MoneyTreeState.PREF_KEY);
        });
        while (!isDone)
            yield return null;
        MyState.uid = SocialNet.UserID;
        if (!WQGameManager.VisitMode)
            ReturnHome();
    }

    private void LoadVashTree(float away, bool isKnown)
    {
        VashState = new VashTreeState();
        if (!VashState.Parse(Prefs.GetString(MoneyTreeState.PREF_KEY_VASH), 0))
        {
            VashState.InitMature();
            VashState.SaveToLocal();
        }
        else if (isKnown)
            VashState.CalcOnLoad(away);
    }

    /// <summary>The time since the trees were saved, which older versions noted in local time. A clock that was set back counts as no time.</summary>
    private static (float Seconds, bool IsKnown) SecondsAway() =>
        long.TryParse(Prefs.GetString(SavedAt, "0"), CultureInfo.InvariantCulture, out var ticks)
            ? (MathF.Max(0f, WQTime.CurrentUnix() - WQTime.toTimeUnix(DateTime.FromBinary(ticks))), true)
            : (0f, false);
}
