namespace Shopvane;

/// <summary>The farm's build store: tabs with cards. A card that is drawn out to the right becomes a thing on the farm.</summary>
public partial class Market : Component, IGestureListener, IHardwareBackButtonHandler
{
    public const string Template = "ui-prefabs-q2m/generalstore/Market";
    public const string Decorations = "Decorations";

    private static readonly PerGame<string?> openTab = new(static () => null);

    public DraggablePanel draggablePanel;

    /// <summary>Its first child is the template of all cards, its second that of companions.</summary>
    public Grid itemGrid;

    public Label titleLabel;

    /// <summary>Tells what the player can do with things of this tab.</summary>
    public Label hint;
    public MarketCategoryInfo defaultCategory;

    /// <summary>Points at the card that the player should take.</summary>
    public SceneObject hintArrow;

    private readonly List<MarketCard> _currentlyDisplayedCards = [];
    private readonly List<SceneObject> companions = [];
    private readonly HashSet<string> _idsToUnalert = [];
    private MarketCategoryInfo[] _categories = [];
    private SceneObject cardTemplate, companionTemplate;
    private SceneObject? _hintArrowTarget;
    private Vector3 listStart;
    private bool _inited, _closedByGesture;

    public static event Action? OnMarketInit;

    /// <summary>The tab that was open last, also after the store has closed.</summary>
    public static string? _selectedCategoryId
    {
        get => openTab.Value;
        private set => openTab.Value = value;
    }

    public static bool IsCategoryUnlocked(MarketCategoryInfo category) =>
        WQLevelManager.CurLevel >= category.levelUnlock
        && (category.marketCategory != MarketCategory.Pets || ExperimentManager.GetExperimentVariant("shopm_premfarmhand_onoff") == 2);

    public override void Awake()
    {
        _categories = [.. Owner.GetAllInChildren<MarketCategoryInfo>(includeInactive: true)];
        lastTab = Array.Find(_categories, static c => c.categoryId == _selectedCategoryId && IsCategoryUnlocked(c));
        _selectedCategoryId = null;
        listStart = itemGrid.Owner.LocalPosition;
        (cardTemplate, companionTemplate) = (itemGrid.Owner.Children[0], itemGrid.Owner.Children[1]);
        cardTemplate.Active = companionTemplate.Active = false;
    }

    public override void Start() => Init();

    public override void Update()
    {
        if (_requestedSelection is var (itemId, category))
        {
            _requestedSelection = null;
            if (itemId != null)
                moveToItem(itemId);
            else if (GetMarketCategoryInfo(category) is { } tab)
                SetCategoryByCategoryId(tab.categoryId);
        }
        if (_hintArrowTarget != null)
            hintArrow.Position = _hintArrowTarget.Position with { Z = hintArrow.Position.Z };
        UpdateUnalertItems();
    }

    public MarketCategoryInfo[] getCategories() => _categories;

    public MarketCategoryInfo? GetMarketCategoryInfo(MarketCategory marketCategory) => Array.Find(_categories, c => c.marketCategory == marketCategory);

    public MarketCategoryInfo? GetMarketCategoryForItem(IProtoMarketItem item) => Array.Find(_categories, c => c.IsItemInCategory(item));

    public void SetCategoryByCategoryId(string categoryId)
    {
        Init();
        if (Array.Find(_categories, c => c.categoryId == categoryId) is { } category && categoryId != _selectedCategoryId)
        {
            Show(category);
            ShowNews();
        }
        RemoveAlerts();
        UpdateUnalertItems();
    }

    /// <summary>Goes to a thing's tab and card. Always returns false.</summary>
    public bool moveToItem(string itemName)
    {
        if (SelectCategoryOf(itemName))
            GotoItem(itemName);
        return false;
    }

    /// <summary>Lets the player touch this card only.</summary>
    /// <returns>Whether it is there and can be bought.</returns>
    public bool forceItem(string itemName)
    {
        if (!SelectCategoryOf(itemName))
            return false;
        GotoItem(itemName);
        var isThere = false;
        foreach (var card in _currentlyDisplayedCards)
        {
            if (card.ItemId != itemName)
            {
                card.Get<Collider>()!.Enabled = false;
                continue;
            }
            isThere = !card.IsLocked;
            if (isThere)
                EngageDragToBuyHint(card.HintTarget);
        }
        return isThere;
    }

    public void GotoItem(string itemId)
    {
        if (draggablePanel.Enabled && FindCard(itemId) is { } card && !IsInView(card))
            draggablePanel.SpringTo(new Vector2(listStart.X, listStart.Y - card.Owner.LocalPosition.Y));
    }

    public void HintItem(string itemId)
    {
        if (!draggablePanel.Enabled)
            return;
        if (FindCard(itemId) is not { } card)
        {
            DisengageDragToBuyHint();
            return;
        }
        GotoItem(itemId);
        card.HintCard();
    }

    public void EngageDragToBuyHint(SceneObject target)
    {
        _hintArrowTarget = target;
        hintArrow.Active = true;
    }

    public void DisengageDragToBuyHint()
    {
        _hintArrowTarget = null;
        hintArrow.Active = false;
    }

    /// <summary>Closes the store when the farm is tapped.</summary>
    public bool HandleGesture(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        CloseByGesture();
        return true;
    }

    [Callable]
    public void CloseByGesture()
    {
        if (_closedByGesture)
            return;
        _closedByGesture = true;
        WQUIManager.CloseDialog(Owner);
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (Lessons.IsFTUEActive())
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Toaster_BackButtonDisabled") ?? "");
            flags.BackButtonEnabled = flags.CloseDialogInEngine = false;
        }
        else
        {
            _closedByGesture = true;
        }
    }

    private void Init()
    {
        if (_inited)
            return;
        _inited = true;
        foreach (var category in _categories)
        {
            category.parentMarket = this;
            category.Owner.Active = IsCategoryUnlocked(category);
        }
        Get<WQDialog>()!.CloseDelegate = OnClose;
        hintArrow.Active = false;
        draggablePanel.OnSettled += UpdateUnalertItems;
        draggablePanel.Enabled = !Lessons.IsFTUEActive();
        SetStartingTab();
        // When a lesson wants one thing bought, a state of its own chooses the tab.
        var state = MarketForceBuy.shouldBeActive ? ForcedMarketState.Instance : MarketState.Instance;
        if (state != null && WQGameStateManager.Instance is { } states)
        {
            state.targetMarket = this;
            states.PushGameState(state);
        }
        OnMarketInit?.Invoke();
        if (GeneralStoreAlertBadge.TotalNewItemAlerts() > 0)
            WQEngineNotifications.RaiseSound("sndMarketHaveNewBuilding");
        if (Lessons.IsFTUEActive())
            UIHelper.DisableTapOutside(Owner);
    }

    private void Show(MarketCategoryInfo category)
    {
        _selectedCategoryId = category.categoryId;
        DisengageDragToBuyHint();
        titleLabel.Text = category.LocalizedName();
        foreach (var card in _currentlyDisplayedCards)
            DestroyNow(card.Owner);
        foreach (var card in companions)
            DestroyNow(card);
        _currentlyDisplayedCards.Clear();
        companions.Clear();
        var buyable = 0;
        foreach (var item in ItemsOf(category))
        {
            if (item.IsBuyable())
                buyable++;
            var card = Instantiate(cardTemplate, itemGrid.Owner);
            card.Active = true;
            var shown = card.Get<MarketCard>()!;
            shown.Setup(this, $"{_currentlyDisplayedCards.Count:0000}");
            shown.SetMarketItem(item);
            _currentlyDisplayedCards.Add(shown);
        }
        if (category.marketCategory == MarketCategory.Pets)
            ShowCompanions();
        ShowHint(category);
        itemGrid.Reposition();
        draggablePanel.ResetPosition();
        category.tab.IsOn = true;
        WQGameNotifications.RaiseMarketOpen(category.categoryId, buyable);
    }

    private void ShowHint(MarketCategoryInfo category)
    {
        hint.Key = category.marketCategory == MarketCategory.Crop ? "Dialogs:Store_Beds" : "Dialogs:Store_HoldToMove";
        if (_currentlyDisplayedCards.Select(static card => MarketController.WhyNobodyBuilds(card.Item)).FirstOrDefault(static busy => busy != null) is { } busy)
            hint.Text = busy;
    }

    private void ShowCompanions()
    {
        foreach (var pet in PetManager.allPetList.Values.Where(static pet => pet.costValue > 0))
        {
            var card = Instantiate(companionTemplate, itemGrid.Owner);
            card.Active = true;
            card.Get<MarketCardSpecial>()!.Setup(pet);
            companions.Add(card);
        }
    }

    /// <summary>What the player may see of a tab. Its order never depends on what is new or bought, so that every card keeps its place.</summary>
    private static IEnumerable<IProtoMarketItem> ItemsOf(MarketCategoryInfo category)
    {
        var revealed = WQProtoDatabase.GetProtoLevelForLevel(WQLevelManager.CurLevel)?.marketItemLevelReveal ?? 0;
        return WQProtoDatabase.All<IProtoMarketItem>()
            .Where(item => item.showInMarket && category.IsItemInCategory(item))
            .Where(item => item.isGranted || item.visibleExpression.EvaluateOrDefault(item.levelUnlock <= revealed))
            .OrderBy(static item => IsEventPrize(item) ? 0 : item.marketPriority);
    }

    private static bool IsEventPrize(IProtoMarketItem item) =>
        WQEventManager.IsEventFeatureEnabled && WQEventManager.Instance?.GetPhaseByRewardItemId(((ProtoData)item).id) != null;

    private bool SelectCategoryOf(string itemName)
    {
        if (WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(itemName) is not { } item || GetMarketCategoryForItem(item) is not { } category)
            return false;
        Init();
        if (category.categoryId != _selectedCategoryId)
            Show(category);
        // The store may have scrolled to what is new. That keeps its mark, as the player doesn't see it now.
        draggablePanel.ResetPosition();
        RemoveAlerts();
        return true;
    }

    private MarketCard? FindCard(string itemId) => _currentlyDisplayedCards.Find(card => card.ItemId == itemId);

    private static int AlertsOf(MarketCategoryInfo category) => WQAlertManager.NumAlertsForCategory(category.marketCategory.ToString());

    private bool IsInView(MarketCard card)
    {
        var place = draggablePanel.Owner.ToLocal(card.Owner.Position);
        return draggablePanel.Get<Panel>()!.clip.Contains(new Vector2(place.X, place.Y));
    }

    /// <summary>Notes down which new things have been in view, as they are no longer new.</summary>
    private void UpdateUnalertItems()
    {
        // The store is about to leave this tab for what it was asked for, before the player sees it.
        if (_requestedSelection is not null)
            return;
        foreach (var card in _currentlyDisplayedCards)
            if (WQAlertManager.AlertExistsForId(card.ItemId) && IsInView(card))
                _idsToUnalert.Add(card.ItemId);
    }

    private void RemoveAlerts()
    {
        foreach (var id in _idsToUnalert)
            WQAlertManager.RemoveAlertById(id);
        _idsToUnalert.Clear();
    }

    private void OnClose()
    {
        RemoveAlerts();
        if (MarketController.Instance?.GetPendingItem() is null)
            ForgetSuggestion();
        // A player who has gone into the shop meanwhile must not come back to a farm with the store still open.
        if (WQGameStateManager.Instance is { } states && (states.CurrentState as MarketState ?? MarketState.Instance) is { } state)
            states.RemoveStateFromStack(state);
        WQGameNotifications.RaiseMarketClose();
    }
}
