using System.Globalization;

namespace Shopvane;

/// <summary>The farm's builders: who is free, who works where, and the numbers for the HUD.</summary>
public class BuildingHeroController : Component
{
    /// <summary>The name of the HUD's counter of free builders.</summary>
    public const string ResourceType = "BuildingHero";

    private const string FirstLesson = "FTUE_PHASE1_01", SecondLesson = "FTUE_PHASE1_01-1", LessonBeforeThem = "QST_FTUE_SuperMarket_08";

    /// <summary>All builders. The first one who is free is sent to work.</summary>
    public BuildingHero[] buildingHeros = [];

    /// <summary>Whether each of the builders works for the player from the start.</summary>
    public bool[] unlock = [];

    private readonly SortedDictionary<int, bool> mUnLockHero = [];
    private readonly Dictionary<SceneObject, BuildingHero> mBuidingHeros = [];
    private int mRestHeroCount = 3;
    private bool mDisplayUpdate;

    public static BuildingHeroController? Instance { get; private set; }

    /// <summary>Whether the builders have come to the farm. The first lesson brings them; players who never got that lesson have them anyway.</summary>
    public static bool HaveArrived =>
        WQQuestManager.isQuestCompleted(FirstLesson) ? WQLevelManager.CurLevel > 1 || WQQuestManager.isQuestCompleted(SecondLesson)
        : WQQuestManager.Instance is not { } quests
            || quests.GetQuest(FirstLesson) is not { runtimeState: ProtoQuestState.Active }
                && quests.GetQuest(LessonBeforeThem) is null or { runtimeState: ProtoQuestState.Complete };

    /// <summary>The site whose builder gets free next, or null. Sites that wait for the player come first.</summary>
    public SceneObject? BusySite => mBuidingHeros.Keys.Where(static site => site != null).MinBy(FreeAt);

    /// <summary>The notice that all builders are busy, and for how long; null while somebody is free.</summary>
    public string? AllBusy => CheckHasHeroToBuilding() ? null
        : BusySite is { } site && WQTime.TimeLeft(FreeAt(site)) is { Length: > 0 } time ? VLoc.T2("Dialogs", "Builders_NextFree", "time", time)
        : VLoc.T("Dialogs", "Builders_AllBusy");

    public int FreeBuilders => mRestHeroCount;

    public int BusyBuilders => mBuidingHeros.Count;

    public override void Awake()
    {
        Instance = this;
        for (var i = 0; i < buildingHeros.Length; i++)
            mUnLockHero.TryAdd(i, unlock[i]);
        WQGuitarPick.CompleteProgressEvent += GuitarPickProgressComplete;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
        CloudSyncInfo.DetailsRead += TakeDetails;
        WQGameNotifications.HeroIntroShown += CheerIfToboDaIdle;
        WQGameManager.VisitModeChanged += ShowAtHome;
    }

    public override void OnDestroy()
    {
        WQGuitarPick.CompleteProgressEvent -= GuitarPickProgressComplete;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        CloudSyncInfo.DetailsRead -= TakeDetails;
        WQGameNotifications.HeroIntroShown -= CheerIfToboDaIdle;
        WQGameManager.VisitModeChanged -= ShowAtHome;
    }

    public override void Update()
    {
        // If a site no longer exists, its builder goes home.
        if (mBuidingHeros.Count > 0 && mBuidingHeros.Keys.FirstOrDefault(static site => site == null) is { } gone)
            BuildFinish(gone);
        if (!mDisplayUpdate)
            return;
        mDisplayUpdate = false;
        UpdateDisplay();
    }

    public void setDisplayUpdate() => mDisplayUpdate = true;

    public bool CheckHasHeroToBuilding() => mRestHeroCount > 0;

    /// <summary>Sends the first free builder to a construction site.</summary>
    public BuildingHero? SpawnBuildingHero(SceneObject entity)
    {
        if (entity.Get<MultiStageConstructionSite>() == null
            || buildingHeros.Where((hero, i) => mUnLockHero[i] && !hero.IsBuilding).FirstOrDefault() is not { } free)
            return null;
        // While the farm is loading, builders stand at work as if they had never left.
        free.ChunkEntitiesComplete = WQEntityChunkManager.AllEntitiesLoaded;
        if (free.ChunkEntitiesComplete)
            WQEngineNotifications.RaiseSound(free.Owner.Name == "tobo_da" ? "ToboDaBuilding" : Rng.Range(0, 100) < 50 ? "ToboErBuilding1" : "ToboErBuilding2");
        free.Owner.Active = true;
        free.mBuildEntity = entity;
        free.setState(BuildingHero.States.State_Building);
        mBuidingHeros[entity] = free;
        setDisplayUpdate();
        return free;
    }

    /// <summary>Sends a site's builder after it when the site was moved.</summary>
    public void Follow(SceneObject entity) => mBuidingHeros.GetValueOrDefault(entity)?.PrepareWork();

    /// <summary>Lets the site's builder go home.</summary>
    public void BuildFinish(SceneObject entity)
    {
        if (!mBuidingHeros.Remove(entity, out var hero))
            return;
        hero.setState(BuildingHero.States.State_BuildComplete);
        setDisplayUpdate();
    }

    /// <summary>Lets the first builder cheer when somebody new has come to the farm.</summary>
    public void CheerIfToboDaIdle() => buildingHeros[0].Cheer();

    /// <summary>Lets a builder get off the truck.</summary>
    public void StartBornLetOff(string name)
    {
        if (Find(name) is not { } hero || !mUnLockHero[Array.IndexOf(buildingHeros, hero)])
            return;
        hero.Owner.Active = true;
        hero.setState(BuildingHero.States.State_Barn);
        setDisplayUpdate();
    }

    /// <summary>Lets a builder walk to the barn.</summary>
    public void StartBornWalkTo(string name) => Find(name)?.setState(BuildingHero.States.State_Barn);

    public bool isHeroCarLetOff(string name) => Find(name) is not { isCarLetOff: false };

    public bool isHeroWalkEnd(string name) => Find(name) is not { isBarnWalkEnd: false };

    /// <summary>Reads which builders work for the player, such as "(0,True)(1,False)". Builders that aren't named stay as they are.</summary>
    public void setUnlockHeroFormData(string? s)
    {
        foreach (var piece in (s ?? "").Split(')'))
            if (piece.TrimStart('(').Split(',') is [var index, var flag] && bool.TryParse(flag, out var isUnlocked)
                && int.TryParse(index, CultureInfo.InvariantCulture, out var hero) && hero >= 0 && hero < buildingHeros.Length)
                mUnLockHero[hero] = isUnlocked;
        setDisplayUpdate();
    }

    /// <summary>Writes what <see cref="setUnlockHeroFormData"/> reads.</summary>
    public string getSaveString() => string.Concat(mUnLockHero.Select(static hero => $"({hero.Key},{hero.Value})"));

    /// <summary>Lets one more builder work for the player.</summary>
    public void UnLockBuildingHero(int heroindex)
    {
        if (buildingHeros.ElementAtOrDefault(heroindex) is not { } hero)
            return;
        hero.Owner.Active = mUnLockHero[heroindex] = true;
        setDisplayUpdate();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Hides the player's builders on other farms.</summary>
    private void ShowAtHome(bool isVisit)
    {
        foreach (var (i, isUnlocked) in mUnLockHero)
            if (isUnlocked)
                buildingHeros[i].setRenderVisible(!isVisit);
    }

    private static long FreeAt(SceneObject site) => (site.Get<MultiStageConstructionSite>()?.CurrentStage as TimeConstructionStage)?.EndTime ?? 0;

    private void TakeDetails(OrderedMap? details) => setUnlockHeroFormData(details?.GetValueOrDefault("buildingHero") as string);

    private static void GuitarPickProgressComplete(SceneObject bubble)
    {
        if (bubble.Get<WQUIFollowTarget>()?.Target.Alive()?.Get<MultiStageConstructionSite>() is { CurrentStage: TimeConstructionStage } site)
            Instance?.BuildFinish(site.Owner);
    }

    private void UpdateDisplay()
    {
        var total = mUnLockHero.Values.Count(static isUnlocked => isUnlocked);
        mRestHeroCount = total - buildingHeros.Where((hero, i) => mUnLockHero[i] && hero.IsBuilding).Count();
        if (WQUIManager.Instance?.CurrentHud.Alive()?.GetHudDisplayForResourceName(ResourceType) is { } display)
        {
            display.Owner.Active = BusyBuilders > 0;
            display.AmountLabel.Write($"{mRestHeroCount}/{total}");
        }
    }

    private void OnEntitiesLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        if (HaveArrived)
            foreach (var (i, isUnlocked) in mUnLockHero)
                buildingHeros[i].Owner.Active = isUnlocked;
        setDisplayUpdate();
    }

    private BuildingHero? Find(string name) => Array.Find(buildingHeros, hero => hero.Owner.Name == name);
}
