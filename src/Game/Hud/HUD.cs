namespace Shopvane;

/// <summary>
/// The farm's HUD and, in a second form, that of a visited farm. The game starts in the supermarket: as soon
/// as the farm's own HUD is ready, it sends the player there. It shows itself when the player comes back.
/// </summary>
public partial class HUD : Component
{
    private const float CurrenciesStaySeconds = 3f;

    private static readonly PerRun<List<MillStage>> stages = new(static () => []);

    /// <summary>Whether this is the HUD of the player's own farm, not that of a visited one.</summary>
    public bool isHUD;

    public HudDPDisplay? dragonPearls;

    /// <summary>The HUD that was shown last.</summary>
    public static HUD? Instance { get; private set; }

    /// <summary>What can be picked on the visited farm.</summary>
    public static List<MillStage> vistMillStages => stages.Value;

    public override void Attached() => Instance = this;

    public override void OnEnable() => Instance = this;

    public override void Start()
    {
        WQTimers.SetMilestone("HUD");
        string[] shown =
        [
            InventoryHelper.SoftCurrency, InventoryHelper.HardCurrency, "energy", "xp", "speedseed",
            .. GameProtoDatabase.GetSpecialCostCurrencyNames(),
        ];
        foreach (var item in shown)
            SetResourceAmount(item, InventoryHelper.CountOf(item), 0);
        Subscribe();
        UpdateIcon();
        if (!isHUD)
            return;
        PrepareOffers();
        PrepareQuestArrow();
        Owner.Active = false;
        AskForGift();
        SocialNet.NewDay += AskForGift;
        EnterMarket();
    }

    public override void OnDestroy()
    {
        Unsubscribe();
        SocialNet.NewDay -= AskForGift;
        EndOffers();
    }

    public override void Update()
    {
        if (WQGameManager.VisitMode)
            NeighborVisitManager.GotoVisitState();
        WelcomeVisitor();
        PointToQuests();
    }

    /// <summary>Finds a button of the HUD by its name, for the guide's arrow.</summary>
    public static SceneObject? getHUDElementByName(string elementName) =>
        WQUIManager.Instance?.CurrentHud.Alive()?.Owner.GetAllInChildren<Collider>(includeInactive: true).Find(c => c.Owner.Name == elementName)?.Owner;

    /// <summary>Shows the new total of a resource.</summary>
    public void SetResourceAmount(string resourceName, int amount, int delta)
    {
        if (WQGameManager.VisitMode)
            Get<WQHud>()?.GetHudDisplayForResourceName(resourceName)?.SetDisplayAmount(resourceName, amount, delta);
        else
            Get<WQHud>()?.UpdateHudResources(resourceName, amount, delta);
        if (dragonPearls == null || !dragonPearls.SetDisplayAmount(resourceName, amount) || !Owner.Active || delta == 0)
            return;
        SetDPExpanded(true);
        StartRoutine(CollapseCurrencies());
    }

    public void SetDPExpanded(bool expanded) => dragonPearls.Alive()?.SetExpanded(expanded);

    /// <summary>Adds to the player's amount of a currency, or takes from it. For developers.</summary>
    public static void AdjustCurrency(string name, int amount)
    {
        if (ItemManager.Instance == null || InventoryHelper.Currency is not { } currency)
            return;
        if (amount < 0)
            currency.Remove(name, Math.Min(-amount, currency.GetCount(name)), "HUD adjustment");
        else
            currency.Add(name, amount, "HUD adjustment", allowMaxOverflow: true);
    }

    public static void SetCurrency(string name, int amount) => AdjustCurrency(name, amount - InventoryHelper.CountOf(name));

    public static void SetMarketItem(string name, int amount)
    {
        if (InventoryHelper.GrantedMarketItems is not { } granted)
            return;
        var change = amount - granted.GetCount(name);
        if (change < 0)
            granted.Remove(name, -change, "");
        else
            granted.Add(name, change, "");
    }

    private void Subscribe()
    {
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        WQEventManager.OnEventEnd += RemoveEventHud;
        WQEventManager.OnEventEligible += ShowEvent;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
        GiveNameDialog.UpdatePlayerName += UpdateIcon;
        IconManager.UpdatePlayerHead += UpdateIcon;
        Haoyou.FriendsChanged += ShowFriendship;
        SignInEveryDay.SignAction += SignSuccess;
    }

    private void Unsubscribe()
    {
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEventManager.OnEventEnd -= RemoveEventHud;
        WQEventManager.OnEventEligible -= ShowEvent;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        GiveNameDialog.UpdatePlayerName -= UpdateIcon;
        IconManager.UpdatePlayerHead -= UpdateIcon;
        Haoyou.FriendsChanged -= ShowFriendship;
        SignInEveryDay.SignAction -= SignSuccess;
    }

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency")
            SetResourceAmount(itemName, amount, delta);
    }

    private IEnumerator CollapseCurrencies()
    {
        yield return Wait.Seconds(CurrenciesStaySeconds);
        SetDPExpanded(false);
    }
}
