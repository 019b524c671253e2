namespace Shopvane;

/// <summary>Takes the orders of the running event. They pay points besides coins, and boosts bring more points.</summary>
public partial class EventMerchantComponent : MerchantMangerComponent
{
    private const string UsedBoosts = "UsedBoostCount", FreeBoostTaken = "HAS_ACTIVATED_BOOST_", PurchaseReason = "PurchaseBoost";
    private const double LookSeconds = 60;

    private double nextLook;
    private bool isBonusOffered;

    /// <summary>A boost has begun. Comes with its id.</summary>
    public static event Action<string>? OnBoostActivated;

    /// <summary>Points were added: the event's id, all its points, and those that are new.</summary>
    public static event Action<string, int, int>? OnEventPointsAdded;

    public static EventMerchantComponent? Instance { get; private set; }

    /// <summary>The running event with orders.</summary>
    public OfferEvent? Event { get; private set; }

    /// <summary>Null if no boost is running.</summary>
    public Boost? ActiveBoost { get; private set; }

    public int TotalPoints => Event == null ? 0 : PointsOf(Event.id);

    /// <summary>Whether orders still count. After the last second, prizes can only be collected.</summary>
    public bool IsOpen => Event?.IsTimeOver() == false;

    private static WQInventory? Purse => WQPlayer.Instance?.GetInventory("eventPoints");

    /// <summary>The quest with a prize for everybody who has collected enough points.</summary>
    public ProtoQuest? Bonus => WQQuestManager.Instance?.GetQuest(Event?.bonusQuestId);

    internal static void RegisterFunctions()
    {
        ProtoExpression.RegisterFunction("isWithinRankRange", "'eventId', 'lowerBoundGroup', 'upperBoundGroup'", static args =>
        {
            ProtoExpression.CheckArgCount("isWithinRankRange", args, "eventId", "lowerBoundGroup", "upperBoundGroup");
            return WQEventManager.Instance?.GetEventById(args[0] as string) is OfferEvent timedEvent
                && timedEvent.IsWithin(args[1] as string, args[2] as string);
        });
        ProtoExpression.RegisterFunction("isEventExpiringSoon", "'eventId'", static args =>
        {
            ProtoExpression.CheckArgCount("isEventExpiringSoon", args, "eventId");
            return WQEventManager.Instance?.GetEventById((string)args[0]!) is { } timedEvent
                && WQTime.CurrentUnix() > timedEvent.endTime - TuningManager.GetDynamicTuningValue(timedEvent.id + "_ExpiringSoonDeltaSeconds");
        });
        ProtoExpression.RegisterFunction("isBoostActive", "", static args =>
        {
            ProtoExpression.CheckArgCount("isBoostActive", args);
            return Instance.Alive()?.ActiveBoost is { Remaining: > 0 };
        });
    }

    public override void Attached()
    {
        Instance = this;
        WQEventManager.OnEventEligible += Serve;
        WQEventManager.OnEventReset += Forget;
        WQEventManager.OnCleanUpEvent += RemovePoints;
    }

    public override void OnDestroy()
    {
        WQEventManager.OnEventEligible -= Serve;
        WQEventManager.OnEventReset -= Forget;
        WQEventManager.OnCleanUpEvent -= RemovePoints;
    }

    public override void Update()
    {
        if (Event == null || WQGameManager.VisitMode)
            return;
        if (ActiveBoost is { Remaining: 0 })
            EndBoost();
        FollowOrders();
        if (Clock.RealTime < nextLook || !Event.IsActive())
            return;
        nextLook = Clock.RealTime + LookSeconds;
        RefreshOffers();
        Event.Report(TotalPoints);
        OfferBonus();
    }

    public void AddPoints(int points)
    {
        if (!IsOpen || Purse is not { } purse)
            return;
        var added = ActiveBoost?.Apply(points) ?? points;
        purse.Add(Event!.id, added, "EventOrder", allowMaxOverflow: true);
        RaiseEventPointsAdded(Event.id, TotalPoints, added);
        Event.Report(TotalPoints);
        OfferBonus();
    }

    public static int PointsOf(string eventId) => Purse?.GetCount(eventId) ?? 0;

    /// <summary>What the points are worth in coins once the event is over. The places are decided then, and the points have no other use.</summary>
    public static int WorthOfPoints(string eventId) =>
        PointsOf(eventId) * (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>("Event_Points")?.sellPrice ?? 0);

    public static int GetUsedBoostCount() => InventoryHelper.GetFlag(UsedBoosts);

    public static void RaiseEventPointsAdded(string eventId, int totalPoints, int addedPoints) => OnEventPointsAdded?.Invoke(eventId, totalPoints, addedPoints);

    /// <summary>Whether a boost is a present: at each event, the first one for gems is.</summary>
    public static bool IsFree(ProtoBoost boost) =>
        boost.currency == InventoryHelper.HardCurrency && InventoryHelper.GetFlag(FreeBoostTaken + boost.typeID) == 0;

    /// <summary>How much of the time of a boost or an order is of use: both end with the event.</summary>
    public int UsableSeconds(int seconds) => Event == null ? 0 : (int)Math.Clamp(Event.endTime - WQTime.CurrentUnix(), 0, seconds);

    /// <summary>Buys a boost, which replaces a running one.</summary>
    public void PurchaseBoost(ProtoBoost boost)
    {
        if (!IsWanted() || InventoryHelper.Currency is not { } purse)
            return;
        var price = boost.GetPrice();
        if (IsFree(boost))
        {
            InventoryHelper.SetFlag(FreeBoostTaken + boost.typeID, 1);
            ActivateBoost(boost);
            return;
        }
        if (boost.currency == InventoryHelper.HardCurrency)
        {
            GemPurchase.Offer(price, "merchant", PurchaseReason, PurchaseReason, IsWanted, () => ActivateBoost(boost));
            return;
        }
        KeyValuePair<string, int>[] cost = [new(boost.currency!, price)];
        if (MissingItems.Check(purse, cost, gems => MissingItems.Buy(purse, cost, gems, PurchaseReason, "merchant", IsWanted, () => ActivateBoost(boost))))
            LargeSum.Ask(boost.currency!, price, () =>
            {
                if (IsWanted() && InventoryHelper.DeductRequirements(cost, purse, PurchaseReason, agreedPrice: 0))
                    ActivateBoost(boost);
            });

        bool IsWanted() => IsOpen && boost.typeID == Event!.id;
    }

    public override BlobSaveDictionary? GetBlobDataToSave()
    {
        var saved = base.GetBlobDataToSave()!;
        saved.Add("event", merchantId);
        if (ActiveBoost is not { } boost)
            return saved;
        saved.Add("boostID", boost.Data.id);
        saved.Add("boostStartTime", boost.StartTime);
        return saved;
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _merchantOffers.Clear();
        base.RestoreFromBlobData(membersAndValues);
        merchantId = QXUtil.GetOrDefault(membersAndValues, "event", "");
        ActiveBoost = WQProtoDatabase.GetDataByTypeAndId<ProtoBoost>(QXUtil.GetOrDefault(membersAndValues, "boostID", "")) is { } record
            ? new Boost(record, QXUtil.GetOrDefault(membersAndValues, "boostStartTime", 0L))
            : null;
    }

    private void ActivateBoost(ProtoBoost boost)
    {
        ActiveBoost = new Boost(boost, WQTime.CurrentUnix());
        InventoryHelper.SetFlag(UsedBoosts, GetUsedBoostCount() + 1);
        OnBoostActivated?.Invoke(boost.id!);
        UpdateOfferData();
    }

    private void EndBoost()
    {
        ActiveBoost = null;
        UpdateOfferData();
    }

    /// <summary>Starts to take orders for an event. Orders that are left from another one are dropped.</summary>
    private void Serve(WQEvent timedEvent)
    {
        if (timedEvent is not OfferEvent { data.leaderboardKey: { Length: > 0 } } orders)
            return;
        var merchant = "Merchant_" + orders.id;
        if (merchant != merchantId)
            _merchantOffers.Clear();
        Event = orders;
        merchantId = merchant;
        nextLook = 0;
        isBonusOffered = false;
        _merchantData = WQProtoDatabase.GetDataByTypeAndId<ProtoMerchant>(merchant);
    }

    private static void RemovePoints(WQEvent timedEvent) => Purse?.Remove(timedEvent.id, Purse.GetCount(timedEvent.id), "EventReset");

    /// <summary>Forgets an event of another year: everybody begins without points.</summary>
    private void Forget(WQEvent timedEvent)
    {
        if (timedEvent is not OfferEvent)
            return;
        RemovePoints(timedEvent);
        InventoryHelper.SetFlag(FreeBoostTaken + timedEvent.id, 0);
        if (WQQuestManager.Instance?.GetQuest(timedEvent.bonusQuestId) is { } bonus)
            WQQuestManager.ResetQuest(bonus);
        _merchantOffers.Clear();
        ActiveBoost = null;
    }

    /// <summary>Shows the prize for everybody as soon as the player has time for it, even if it was earned before the game was closed.</summary>
    private void OfferBonus()
    {
        if (isBonusOffered || !HasBonus())
            return;
        isBonusOffered = true;
        WQSpecialEventManager.Instance?.Add(
            Bonus!.id!, WQSpecialEventPriority.COMPLETE_QUEST, 0,
            () => HasBonus() ? WQSpecialEventDoubleCheckResult.VALID : WQSpecialEventDoubleCheckResult.INVALID_DROP,
            () => WQUIManager.Instance?.OpenDialogByName("EventBonusPrize")?.Get<EventBonusRewardDialog>()?.Setup(Bonus!));

        bool HasBonus() => Bonus is { runtimeState: ProtoQuestState.Active } quest && quest.AreTasksComplete();
    }
}
