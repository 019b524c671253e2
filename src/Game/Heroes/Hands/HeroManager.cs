namespace Shopvane;

/// <summary>
/// Everybody who lives on the farm or stays there for a while: the player's own farm hands, knights on loan, and friends.
/// It knows where each of them stands, and sends them off to explore.
/// </summary>
public partial class HeroManager : Component, IUserBlobCallbacks2
{
    private const string FirstKnight = "Knight_Free_01";
    private const float RenderSortingTime = 0.3f;
    internal const int FriendsStay = 86400;

    private readonly OrderedDictionary<string, HeroBehavior> _heroes = [];
    private readonly Dictionary<string, HeroHouse> _houses = [];
    private readonly OrderedDictionary<string, RuinBehavior> _locations = [];
    private OrderedDictionary<string, ProtoHero>? _protoHeroes;
    private HeroBehavior? playerBehaviour;

    /// <summary>Raised with 1 when somebody comes to the farm or back to it, and with -1 when somebody leaves.</summary>
    public static event Action<int, HeroBehavior>? UpdateFriHeros;

    public static HeroManager? Instance { get; private set; }

    /// <summary>How many heroes are drawn at once: those who are nearest to where the player looks.</summary>
    public int MaxHeroesToRender { get; private set; } = 12;

    public IReadOnlyDictionary<string, HeroBehavior> Heros => _heroes;

    public List<HeroBehavior> FriHeroList => [.. _heroes.Values.Where(static hero => hero.IsFriend)];

    public List<HeroBehavior> VisitingHeroes => [.. _heroes.Values.Where(static hero => !hero.IsPlayers)];

    public int VisitingHeroesNotExpired => VisitingHeroes.Count(static hero => hero.CurrentState != HeroState.EXPIRED);

    public List<HeroBehavior> AvailableHeroes => [.. _heroes.Values.Where(static hero => hero.IsAvailable)];

    /// <summary>The places to explore that the player knows.</summary>
    public static IEnumerable<RuinBehavior> UnlockedAdventures =>
        Instance is { } heroes ? heroes.GetUnlockedAdventureIds().Select(id => heroes.GetRuin(id).Alive()).OfType<RuinBehavior>() : [];

    /// <summary>The ids of all who can explore, including those who are still to come.</summary>
    public HashSet<string> ExploreHeroes =>
        [.. Catalogue.Values.Where(static hero => hero.heroType == HeroType.Hero).Select(static hero => hero.id), .. _heroes.Keys];

    /// <summary>The player's own figure among the heroes.</summary>
    public static HeroBehavior? PlayerBehaviour => Instance is not { } heroes ? null
        : heroes.playerBehaviour != null ? heroes.playerBehaviour : heroes.playerBehaviour = heroes.GetPlayerHero();

    private OrderedDictionary<string, ProtoHero> Catalogue => _protoHeroes ??= new(
        WQProtoDatabase.All<ProtoHero>()
            .Where(static hero => hero.id is not ("nan-jichu" or "nv-jichu"))
            .Select(static hero => KeyValuePair.Create(hero.id, hero)));

    public override void Attached()
    {
        if (GetType() == typeof(HeroManager))
            Instance = this;
    }

    public override void Awake()
    {
        AllianceManager.AllianceFlowStateChange += OnAllianceFlow;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
    }

    public override void Start()
    {
        StartRoutine(Sort());

        IEnumerator Sort()
        {
            while (true)
            {
                yield return Wait.Seconds(RenderSortingTime);
                SortByDistance();
            }
        }
    }

    public override void OnDestroy()
    {
        AllianceManager.AllianceFlowStateChange -= OnAllianceFlow;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
    }

    public HeroBehavior? GetHero(string? id) => _heroes.GetValueOrDefault(id ?? "");

    public ProtoHero? GetProtoHero(string? id) => Catalogue.GetValueOrDefault(id ?? "");

    public HeroBehavior? GetPlayerHero() => _heroes.Values.LastOrDefault(static hero => hero is { IsFriend: false, ProtoData.heroType: HeroType.Player });

    /// <summary>The ids of the heroes at a site, in the order in which they were sent.</summary>
    public List<string> GetHeroesAtLocation(string locationId) =>
        [.. _heroes.Where(hero => hero.Value.LocationId == locationId).OrderBy(static hero => hero.Value.LastExplorationIndex).Select(static hero => hero.Key)];

    public string? GetHeroUnlockedWithRuin(string ruinId) => Catalogue.Values.FirstOrDefault(hero => hero.unlockWithRuin == ruinId)?.id;

    /// <summary>The site that brings a hero; null when none does.</summary>
    public string? GetUnlockWithRuin(string heroId) => GetProtoHero(heroId)?.unlockWithRuin is { Length: > 0 } ruin ? ruin : null;

    /// <summary>The player's level from which a hero can come.</summary>
    public int GetLevelUnlock(string heroId)
    {
        if (GetUnlockWithRuin(heroId) is { } ruin)
        {
            if (WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(ruin) is { showInMarket: true } site)
                return site.levelUnlock;
            if (GetRuin(ruin) is { } placed)
                return placed.levelUnlock;
        }
        return GetProtoHero(heroId) is { showInMarket: true } hero ? hero.levelUnlock : 0;
    }

    /// <summary>Tells from which level the player can get a hero who isn't on the farm yet or, once that is reached, where.</summary>
    public string? TellHowToGet(string heroId)
    {
        var level = GetLevelUnlock(heroId);
        return WQLevelManager.CurLevel < level
            ? VLoc.T2("Dialogs", "CastleKeepCard_LevelUnlock", "level", level)
            : VLoc.T("Dialogs", "CastleKeep_AtStore");
    }

    public int CompareHero(string a, string b) => (GetProtoHero(a)?.sortPriority ?? 99).CompareTo(GetProtoHero(b)?.sortPriority ?? 99);

    public void RegisterHouse(string houseId, HeroHouse house)
    {
        if (!WQGameManager.VisitMode && _houses.TryAdd(houseId, house))
            UpdateHeroLocations();
    }

    public void UnregisterHouse(string houseId)
    {
        if (!WQGameManager.VisitMode)
            _houses.Remove(houseId);
    }

    public HeroHouse? GetHouse(string? houseId) => _houses.GetValueOrDefault(houseId ?? "");

    public void RegisterRuin(string locationId, RuinBehavior site)
    {
        if (!WQGameManager.VisitMode)
            _locations.TryAdd(locationId, site);
    }

    public void UnregisterRuin(string locationId)
    {
        if (!WQGameManager.VisitMode)
            _locations.Remove(locationId);
    }

    public RuinBehavior? GetRuin(string? locationId) => _locations.GetValueOrDefault(locationId ?? "");

    public int GetMasteryAbove(int level) => _locations.Values.Count(site => site.MasteryLevel >= level);

    public List<string> GetUnlockedAdventureIds() => [.. _locations.Where(static site => site.Value.IntroSeen).Select(static site => site.Key)];

    public int GetUnlockedAdventuresNotInProgress() => _locations.Values.Count(static site => site is { IntroSeen: true, SecondsRemainingForExploration: < 1 });

    /// <summary>Gives everybody a place: at home, on the hay, or none.</summary>
    public void UpdateHeroLocations()
    {
        SortByDistance();
        foreach (var house in _houses.Values)
            house.HideThoughtBubbles();
        foreach (var hero in _heroes.Values)
        {
            if (hero is { IsPlayers: false, CurrentState: HeroState.EXPIRED })
                continue;
            var index = hero.CurrentState == HeroState.BUSY ? -1
                : !hero.IsPlayers ? HeroHouse.GetHayBaleLocationIndex(hero.LocationIndex)
                : GetHouse(hero.ProtoData?.heroHouse)?.GetLocationIndex(hero) ?? -1;
            hero.SetLocation(hero.LocationId, index);
        }
    }

    private void SortByDistance()
    {
        MaxHeroesToRender = WQProtoDatabase.GetSetting("MaxHeroesToRender");
        if (MaxHeroesToRender > 1 && IntroduceFarmHand.IsRunning())
            MaxHeroesToRender--;
        var heroes = _heroes.Values.ToList();
        if (heroes.Count >= MaxHeroesToRender && Camera.Main is { } camera
            && camera.ScreenToRay(new Vector2(Screen.Width, Screen.Height) / 2f) is { Direction.Y: < 0f } view)
        {
            var seen = view.Origin - view.Direction * (view.Origin.Y / view.Direction.Y);
            foreach (var hero in heroes)
                hero.RenderSort = Vector3.Distance(seen, hero.RenderLoc);
            heroes = [.. heroes.OrderBy(static hero => hero.RenderSort)];
        }
        for (var i = 0; i < heroes.Count; i++)
            heroes[i].RenderFlag = i < MaxHeroesToRender;
    }

    /// <summary>A player who hears of alliances for the first time gets a knight to try.</summary>
    private void OnAllianceFlow(AllianceFlowState state)
    {
        if (state != AllianceFlowState.RebuiltEmbassy)
            return;
        SpawnAndRegisterFreeKnight(FirstKnight);
        AllianceManager.CurrentAllianceFlowState = AllianceFlowState.GrantedFirstKnight;
    }

    /// <summary>Runs once: guests whose time has run out leave, and heroes whom a completed lesson should have brought come now.</summary>
    private void OnEntitiesLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        HeroHouse.FindHayBales(WQEntitiesManager.Instance!.Owner);
        foreach (var hero in VisitingHeroes.Where(static hero => hero.CurrentState == HeroState.EXPIRED))
            DestroyHero(hero.UniqueId);
        // In earlier versions a site could be sold while heroes explored it, and they stayed there.
        SendHeroesToFarmHouse([.. _heroes.Where(static hero => hero.Value.IsExploring && !IsExplored(hero.Value.LocationId)).Select(static hero => hero.Key)]);
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
            if (quest.id.StartsWith("FTUE_", StringComparison.Ordinal) && HasIntroduced(quest))
                foreach (var action in quest.onStartActions ?? [])
                    if (action is { actionType: "IntroduceLocalHero", param1: { Length: > 0 } hero })
                        SpawnAndIntroduceLocalHero(hero);

        static bool IsExplored(string site) =>
            WQEntitiesManager.GetWorldEntitiesByProtoId(site).Any(static one => one.Get<RuinBehavior>() is { IsExploring: true });

        static bool HasIntroduced(ProtoQuest quest) => quest.runtimeState == ProtoQuestState.Complete
            || quest.runtimeState != ProtoQuestState.Active && InventoryHelper.GetFlag(quest.id + "_Purchased") != 0;
    }
}
