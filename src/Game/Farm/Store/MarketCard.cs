namespace Shopvane;

/// <summary>A thing in the build store: what it costs, how many may stand on the farm, or why it can't be had yet.</summary>
public class MarketCard : Component
{
    private static readonly Color Faded = Color.Parse("#FFFFFF99");

    public Label titleLabel;
    public Sprite itemIcon;

    /// <summary>Takes the thing out of the store without a drag.</summary>
    public SceneObject buyButton;

    /// <summary>Shows the whole figure of somebody who can be hired.</summary>
    public SceneObject figure;

    public Label costLabel;
    public Sprite costIcon;

    /// <summary>What the thing costs besides.</summary>
    public Label alsoCosts;

    /// <summary>The time and materials for a thing that has to be built.</summary>
    public SceneObject work;

    public Label timeLabel;

    public Sprite[] materials = [];

    public Label[] materialCounts = [];

    /// <summary>Shown for things that can only be had for a short time.</summary>
    public SceneObject specialEventLimitedTime;

    public Label quotaLabel;

    /// <summary>A line about the thing. On the cards of buildings, <see cref="work"/> takes its place.</summary>
    public Label aboutLabel;

    /// <summary>The first goods that a workshop makes.</summary>
    public Sprite[] goods = [];

    /// <summary>Shown in place of the price while the card is locked.</summary>
    public Label lockLabel;

    /// <summary>Shown while the thing can't be had yet, and when there are as many as there may be.</summary>
    public SceneObject lockIcon, readyIcon;

    /// <summary>The card itself, as it looks when it is open, and when it is locked.</summary>
    public SceneObject openLook, lockedLook;

    /// <summary>Marks what is new.</summary>
    public WQAlertBadge alertBadge;

    private bool _dragToBuy, _dragToScroll;
    private Market market;

    public IProtoMarketItem Item { get; private set; }

    public string ItemId => ((ProtoData)Item).id;

    public bool IsLocked { get; private set; }

    public SceneObject HintTarget => itemIcon.Owner;

    /// <summary>Whether the player's level is too low to buy the thing. What was won can be placed at any level.</summary>
    private bool IsTooEarly => !Item.isGranted && WQLevelManager.CurLevel < Item.levelUnlock;

    public void Setup(Market dialog, string name)
    {
        market = dialog;
        Owner.Name = name;
    }

    public void SetMarketItem(IProtoMarketItem marketItem)
    {
        Item = marketItem;
        alertBadge.Key = ItemId;
        titleLabel.Text = ((ProtoData)marketItem).GetItemTitle();
        itemIcon.Owner.Active = UIHelper.AttachVisual(figure, marketItem is ProtoHero ? ItemId : "") is null;
        itemIcon.SetSpriteToFit(marketItem.marketIcon);
        ShowQuota();
        var whyLocked = WhyLocked();
        IsLocked = whyLocked is not null;
        lockLabel.Text = whyLocked ?? "";
        readyIcon.Active = IsFull(marketItem) && !IsTooEarly;
        lockIcon.Active = IsLocked && !readyIcon.Active;
        lockedLook.Active = lockLabel.Owner.Active = IsLocked;
        openLook.Active = buyButton.Active = alsoCosts.Owner.Active = !IsLocked;
        quotaLabel.Owner.Active &= !IsLocked;
        ShowWork();
        // The button's colour is settled by now. It would replace the red rim of a price that is too high.
        ShowCost();
        specialEventLimitedTime.Active = !IsLocked && !marketItem.isGranted && marketItem.limitedTimeExpression.EvaluateOrDefault(false);
        aboutLabel.Text = IsLocked || work.Active || specialEventLimitedTime.Active ? "" : ((ProtoData)marketItem).GetItemDescription() ?? "";
        ShowGoods();
        itemIcon.gray = IsLocked;
        itemIcon.color = IsLocked ? Faded : Color.White;
    }

    public void HintCard() => market.EngageDragToBuyHint(HintTarget);

    [Callable]
    public void OnPress(bool isDown)
    {
        if (isDown)
            _dragToBuy = _dragToScroll = false;
        if (IsLocked)
        {
            if (!isDown && readyIcon.Active && Pointer.IsStill)
                ShowWhereItStands();
            return;
        }
        if (isDown)
            market.EngageDragToBuyHint(HintTarget);
        else if (!_dragToScroll && !Lessons.IsFTUEActive())
            market.DisengageDragToBuyHint();
    }

    /// <summary>Dragging to the right takes the thing out of the store, up and down moves the list.</summary>
    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (_dragToBuy || _dragToScroll || IsLocked || Pointer.IsStill)
            return;
        if (delta.X > 0f && 3f * delta.X > MathF.Abs(delta.Y))
        {
            _dragToBuy = true;
            Buy();
            return;
        }
        _dragToScroll = true;
        if (!Lessons.IsFTUEActive())
            market.DisengageDragToBuyHint();
    }

    [Callable]
    public void OnBuy()
    {
        if (!IsLocked && !_dragToBuy)
            Buy();
    }

    /// <summary>Whether as many stand on the farm as there may be.</summary>
    public static bool IsFull(IProtoMarketItem item) => CountOf(item) is (var amount, > 0 and var most) && amount >= most;

    /// <summary>Leads to one of these things on the farm, for players who have all of them.</summary>
    private void ShowWhereItStands()
    {
        if (FarmWait.First(WQEntitiesManager.GetWorldEntitiesOfKind(Item)) is { } place)
            OnTheFarm.Go(() => QuestHelp.PointAt(place));
    }

    private void Buy()
    {
        if (MarketController.Instance is not { } controller || controller.GetPendingItem() is { } pending && pending != Item)
            return;
        market.Remember(this);
        var category = market.GetMarketCategoryForItem(Item)?.categoryId ?? "";
        if (Item is ProtoHero hero)
            MarketController.BuyHero(hero, category);
        else
            WQGameNotifications.RaiseMarketBuy(ItemId, Item, category);
        WQUIManager.CloseDialog(market.Owner);
    }

    /// <summary>What there is to do before somebody can move in; null for nothing.</summary>
    private static string? MissingHouse(ProtoHero? hero)
    {
        if (hero?.heroHouse is not { Length: > 0 } id || HeroManager.Instance?.GetHouse(id).Alive() != null)
            return null;
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoHeroHouse>(id) is not { } house)
            return null;
        var isBegun = WQEntitiesManager.GetWorldEntitiesByProtoId(id).Count > 0;
        return VLoc.T2("Dialogs", isBegun ? "MarketCardHero_FinishBuilding" : "MarketCardHero_Build", "item", house.GetItemNameToken(1));
    }

    /// <summary>Why the thing can't be bought now; null if it can.</summary>
    private string? WhyLocked()
    {
        if (IsTooEarly)
            return VLoc.T2("Dialogs", "MarketCard_Unlock", "levelNum", Item.levelUnlock) ?? "";
        if (IsFull(Item))
            return VLoc.T("Dialogs", Item is ProtoHero ? "MarketCardHero_OnYourFarm" : "MarketCard_QuotaReached") ?? "";
        return MissingHouse(Item as ProtoHero) ?? (Item.buyableExpression.EvaluateOrDefault(true) ? null : VLoc.T("Dialogs", "MarketCard_ItemLocked") ?? "");
    }

    private void ShowGoods()
    {
        var made = IsLocked ? [] : TuJianItem.MadeIn(ItemId).ToArray();
        for (var i = 0; i < goods.Length; i++)
        {
            goods[i].Owner.Active = i < made.Length;
            if (i < made.Length)
                goods[i].SetSpriteToFit(ItemManager.Instance?.GetItem(made[i].id)?.icon);
        }
    }

    private void ShowCost()
    {
        var cost = Item.purchaseCosts?.FirstOrDefault() ?? default;
        var isFree = Item.isGranted || cost.Value < 1;
        if (isFree)
            costLabel.Text = VLoc.T("Dialogs", "FREE") ?? "";
        else
            PriceTag.Show(costIcon, costLabel, cost.Key, cost.Value);
        // What it takes besides the first stands beside the price.
        KeyValuePair<string, int>[] others = Item.isGranted || Item.purchaseCosts is not { Length: > 1 } ? [] : Item.purchaseCosts[1..];
        alsoCosts.Text = others.Length == 0 ? "" : VLoc.T2("Dialogs", "MarketCard_AlsoCosts", "items", Currency.Words(others)) ?? "";
        costIcon.Owner.Active = !isFree;
    }

    /// <summary>Shows what follows once the thing is paid, so that nobody learns that only on the building site.</summary>
    private void ShowWork()
    {
        var plan = Item as IProtoMultiStageBuilding;
        work.Active = !IsLocked && plan?.constructionTimeSeconds > 0;
        timeLabel.Text = WQTime.SecondsAsFormattedString(plan?.constructionTimeSeconds ?? 0, 2);
        var needs = plan?.upgradeCosts ?? [];
        for (var i = 0; i < materials.Length; i++)
        {
            materials[i].Owner.Active = materialCounts[i].Owner.Active = i < needs.Length;
            if (i < needs.Length)
                PriceTag.Show(materials[i], materialCounts[i], needs[i].Key, needs[i].Value);
        }
        buyButton.Paint(MarketController.WhyNobodyBuilds(Item) is null ? "green" : "grey");
    }

    /// <summary>Shows how many there are, and how many the player may have at this level.</summary>
    private void ShowQuota()
    {
        var (amount, most) = CountOf(Item);
        // Each further field of a kind costs more, and has a record of its own. The player sees one kind.
        if (Item is { groupName: { Length: > 0 } kind, groupLimit: 0 })
        {
            amount = WQEntitiesManager.GetWorldEntitiesByGroupName(kind).Count;
            most = WQProtoDatabase.All<IProtoMarketItem>()
                .Where(one => one.groupName == kind && one.levelUnlock <= WQLevelManager.CurLevel)
                .Sum(static one => one.maxInstances);
        }
        quotaLabel.Owner.Active = most > 1;
        quotaLabel.Text = VLoc.T2("Dialogs", "MarketCard_Quota", "amount", amount, "maxAmount", most) ?? "";
    }

    /// <summary>How many there are, and how many there may be; 0 for any number.</summary>
    private static (int Amount, int Most) CountOf(IProtoMarketItem item) => item switch
    {
        ProtoHero { id: var hero } => (HeroManager.Instance?.GetHero(hero) == null && !MarketController.IsOnTheWay(hero) ? 0 : 1, 1),
        { groupName: { Length: > 0 } name, groupLimit: > 0 } => (WQEntitiesManager.GetWorldEntitiesByGroupName(name).Count, item.groupLimit),
        { maxInstances: > 0 } => (WQEntitiesManager.GetWorldEntitiesByProtoId(((ProtoData)item).id).Count, item.maxInstances),
        _ => (0, 0),
    };
}
