namespace Shopvane;

/// <summary>A place that heroes explore, or a prized animal that they look after: who went there, until when, and what they bring home.</summary>
public partial class RuinBehavior : WQTouchBehavior, IUserBlobCallbacks2, IClosesDown
{
    public enum State
    {
        Idle = 0,
        Exploring = 1,
    }

    /// <summary>The flag that counts the explorations begun at all places together.</summary>
    public const string AllAdventures = "totalAdventures";

    /// <summary>Where heroes, dogs and cats stand while they explore the place.</summary>
    public SceneObject[] FarmHand_Positions = [], Dog_Positions = [], Cat_Positions = [];

    /// <summary>Hold what heroes do here: while they explore, once the time is over, and while the finds are collected.</summary>
    public SceneObject? DefaultTends, DoneTends, DooberTends;

    /// <summary>How far beside the place the camera looks in its windows.</summary>
    public Vector2 PanOffset;

    public float CameraDistance = 50f;

    /// <summary>The landscape around the place in its windows.</summary>
    public string Landscape = "adventure-land";

    /// <summary>How far above the place its timer floats.</summary>
    public float FastFinishYOffset = 64f;

    /// <summary>Seconds after the last <see cref="StartDoobering"/> for which the finds still count as being collected.</summary>
    public int DooberWait = 5;

    private State _state;
    private long _explorationCompletionTimestamp, _dooberTime;
    private bool createdDuringVisit;

    /// <summary>Raised for each item that was found, with the place, the item, its amount, and how many heroes were there.</summary>
    public static event Action<string, string, int, int>? AdventureAwardCollected;

    public static event Action<string>? AdventureDoobered;

    /// <summary>Raised when the place opens, because the land around it is the player's.</summary>
    public static event Action<string>? AdventureUnlock;

    public static event Action<RuinBehavior>? RuinBehaviorTap;

    /// <summary>Removes from a list the heroes who may not come.</summary>
    public Action<List<string>>? HeroFilter { get; set; }

    public ProtoRuin? ProtoData => Get<WQDataScript>()?.Data as ProtoRuin;

    public string RecordId => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    /// <summary>The flag that counts the explorations begun here.</summary>
    private string AdventuresHere => "adventuresAt_" + RecordId;

    public FarmSceneFastFinish? FastFinish { get; private set; }

    public bool IsPrizedAnimal => ProtoData?.ruinType == RuinType.PrizedAnimal;

    public int NumHeroSlots => Math.Max(ProtoData?.numHeroSlots ?? 0, 1);

    /// <summary>What the camera looks at in the place's windows: the place itself, unless its record names something else.</summary>
    public Vector3 Sight =>
        ((ProtoData is { panTarget: { Length: > 0 } name } ? GameActionUtils.FindInWorld(name) : null) ?? Owner).Position + new Vector3(PanOffset, 0f);

    public bool IsExploring => _state == State.Exploring;

    public bool IsDoobering => IsExploring && _dooberTime > 0 && WQTime.CurrentUnix() < _dooberTime + DooberWait;

    public long ExplorationEnd => _explorationCompletionTimestamp;

    public int SecondsRemainingForExploration => IsExploring ? Math.Max(0, (int)WQTime.SecondsUntil(_explorationCompletionTimestamp)) : 0;

    /// <summary>What an exploration costs, by item.</summary>
    public IReadOnlyDictionary<string, int> EntryRequirements
    {
        get
        {
            var cost = new OrderedDictionary<string, int>();
            if (ProtoData is { } record)
            {
                Add(record.entryCostItem1, record.entryCostAmount1);
                Add(record.entryCostItem2, record.entryCostAmount2);
                Add(record.entryCostItem3, record.entryCostAmount3);
            }
            return cost;

            void Add(string? item, int amount)
            {
                if (!string.IsNullOrEmpty(item))
                    cost[item] = cost.GetValueOrDefault(item) + amount;
            }
        }
    }

    public override void Awake()
    {
        createdDuringVisit = WQGameManager.VisitMode;
        WQGameNotifications.LandExpansion += OnLandExpansion;
        WQGameManager.VisitModeChanged += StayAtHome;
    }

    /// <summary>Sets the place up only now, as it has no record in Awake yet.</summary>
    public override void Start()
    {
        if (ProtoData == null)
            return;
        FastFinish = Owner.Add<FarmSceneFastFinish>();
        FastFinish.Setup(this);
        if (!createdDuringVisit && HeroManager.Instance is { } heroes)
        {
            heroes.RegisterRuin(RecordId, this);
            heroes.UpdateHeroLocations();
        }
        // A place that is built later already stands on the player's land.
        OnLandExpansion("", "loaded");
    }

    public override void OnDestroy()
    {
        WQGameNotifications.LandExpansion -= OnLandExpansion;
        WQGameManager.VisitModeChanged -= StayAtHome;
        if (!createdDuringVisit)
            HeroManager.Instance?.UnregisterRuin(RecordId);
    }

    public override void Update()
    {
        if (picture != null && LookNow() is { Length: > 0 } look && picture.Sprite != look)
            picture.Sprite = look;
    }

    /// <summary>Leaves taps on a place under the mist to the land, which is still to be bought.</summary>
    public override bool OnTap()
    {
        if (WQGameManager.VisitMode || FastFinish == null || LandExpansionManager.IsWild(Owner.Position))
            return false;
        RuinBehaviorTap?.Invoke(this);
        if (IsExploring)
            FastFinish.TapPick();
        else
            FastFinish.ShowSetupDialog();
        return true;
    }

    public string GetTimeRemainingString() =>
        SecondsRemainingForExploration is > 0 and var seconds ? LocaleFormatter.formatDuration(seconds, reqHours: true) : "";

    /// <summary>Where a hero stands at the place. Pets have spots of their own, if there are any.</summary>
    public SceneObject? GetPositionForType(HeroType type, int index)
    {
        var own = type switch { HeroType.Dog => Dog_Positions, HeroType.Cat => Cat_Positions, _ => [] };
        return own.ElementAtOrDefault(index) ?? FarmHand_Positions.ElementAtOrDefault(index);
    }

    /// <summary>Sends the heroes off. The caller has taken the payment.</summary>
    public void StartExploration(List<string> heroes)
    {
        if (WQGameManager.VisitMode || IsExploring)
            return;
        (_state, _explorationCompletionTimestamp) = (State.Exploring, WQTime.CurrentUnix() + (ProtoData?.timeRequiredForCompletionSeconds ?? 0));
        HeroManager.Instance?.SendHeroesOnExploration(heroes, RecordId);
        Remind();
        Count(heroes);
        WQGameManager.RequestSaveUserBlob();
        WQGameNotifications.RaiseAdventureEvent(RecordId, "started", heroes, [], Get<TapReactionAnimation>()?.soundEffectID ?? "");
    }

    /// <summary>Ends the exploration's wait at once.</summary>
    public void PerformFastFinish()
    {
        _explorationCompletionTimestamp = WQTime.CurrentUnix();
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Adventure, RecordId);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Must be called every frame while the finds lie before the player.</summary>
    public void StartDoobering()
    {
        var isNews = !IsDoobering;
        _dooberTime = WQTime.CurrentUnix();
        if (isNews)
            AdventureDoobered?.Invoke(RecordId);
    }

    /// <summary>Gives the player the finds even if there is no room: that was checked before they were shown.</summary>
    public void FinishExploration()
    {
        if (WQGameManager.VisitMode || !IsExploring)
            return;
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Adventure, RecordId);
        var heroes = HeroManager.Instance?.GetHeroesAtLocation(RecordId) ?? [];
        var finds = new DooberBatch { OverflowMode = VaultOverflowMode.Ignore };
        if (LootTableId.Length > 0)
            finds.LootTables.Add(LootTableId);
        finds.RollDoobers(showDialogsOnFailure: false, heroes);
        foreach (var (item, amount) in finds.DroppedDoobers ?? [])
        {
            if (item == Mastery)
                AddMasteryPoints(amount);
            else
                InventoryHelper.Currency?.Add(item, amount, "POIReward", allowMaxOverflow: true);
            AdventureAwardCollected?.Invoke(RecordId, item, amount, heroes.Count);
        }
        (_dooberTime, _state) = (0, State.Idle);
        HeroManager.Instance?.SendHeroesToFarmHouse(heroes);
        WQGameNotifications.RaiseAdventureEvent(RecordId, "completed", heroes, finds.DroppedDoobers ?? [], "");
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Gives finds that wait, and sends everybody home.</summary>
    public void CloseDown()
    {
        if (IsExploring && SecondsRemainingForExploration == 0)
            FinishExploration();
        if (!IsExploring)
            return;
        _state = State.Idle;
        NotificationManager.Instance?.RemoveLocalNotification(NotificationSubtype.Adventure, RecordId);
        HeroManager.Instance?.SendHeroesToFarmHouse(HeroManager.Instance.GetHeroesAtLocation(RecordId));
    }

    private void Remind() => NotificationManager.Instance?.AddLocalNotification(
        NotificationSubtype.Adventure, 1, RecordId, "", _explorationCompletionTimestamp, NotificationAggregation.AdventureReady, RecordId, RecordId);

    /// <summary>Counts explorations for achievements. Pairs of heroes are named in the same order on every computer.</summary>
    private void Count(List<string> heroes)
    {
        Add(AllAdventures);
        Add(AdventuresHere);
        foreach (var hero in heroes)
        {
            Add("adventures_" + hero);
            foreach (var other in heroes)
                if (string.CompareOrdinal(hero, other) < 0)
                    Add($"adventures_{hero}_{other}");
            if (HeroManager.Instance?.GetHero(hero) is { IsPlayers: false })
                Add("adventuresKnights");
        }

        static void Add(string counter) => InventoryHelper.Flags?.Add(counter, 1, "Achievements");
    }

    private void StayAtHome(bool isVisit)
    {
        foreach (var place in FarmHand_Positions)
            place.Active = !isVisit;
    }
}
