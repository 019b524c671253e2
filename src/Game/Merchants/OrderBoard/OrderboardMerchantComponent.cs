namespace Shopvane;

/// <summary>The order board's orders: a few simple ones first, and beside them what the workshops make.</summary>
public partial class OrderboardMerchantComponent : MerchantMangerComponent
{
    /// <summary>The position of the first order that isn't simple.</summary>
    private const int FirstOther = 3;

    /// <summary>How long an order hangs there before it is replaced, if the player has none of its goods.</summary>
    private const int StaleSeconds = 20 * 3600;

    /// <summary>How many simple orders there are.</summary>
    public int numBasicItems = 3;

    /// <summary>The board of the player's own farm.</summary>
    public static OrderboardMerchantComponent? _Instance { get; private set; }

    private int BasicCount => _merchantOffers.Count(IsBasic);

    public override void Awake()
    {
        base.Awake();
        if (!WQGameManager.VisitMode)
            _Instance = this;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
    }

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;

    /// <summary>Brings the board to its number of orders, the simple ones first.</summary>
    public override void RefreshOffers()
    {
        var pool = BuildOfferPool(sort: false);
        // An order for a good that is asked for twice makes room as soon as there is something else.
        for (var i = _merchantOffers.Count - 1; i > 0; i--)
            if (IsBasic(_merchantOffers[i]) && _merchantOffers.FindIndex(order => order.id == _merchantOffers[i].id) < i
                && pool.Exists(offer => IsBasic(offer) && !_merchantOffers.Exists(order => order.id == offer.id)))
                _merchantOffers.RemoveAt(i);
        for (var missing = numBasicItems - BasicCount; missing > 0; missing--)
            AddIfValid(EnsureInventoryOffer(pool));
        for (var tooMany = BasicCount - numBasicItems; tooMany > 0; tooMany--)
            _merchantOffers.RemoveAt(_merchantOffers.FindIndex(IsBasic));
        var size = _merchantData?.maxOffers ?? 0;
        for (var missing = size - _merchantOffers.Count; missing > 0; missing--)
            AddIfValid(GetNewOffer(-1, isDismiss: false));
        for (var tooMany = _merchantOffers.Count - size; tooMany > 0; tooMany--)
            if (_merchantOffers.FindIndex(static offer => !IsBasic(offer)) is >= 0 and var other)
                _merchantOffers.RemoveAt(other);
        AddMoreOfTheSame();
        SortOffers();
        for (var i = 0; i < _merchantOffers.Count; i++)
            _merchantOffers[i].index = i;
        ReplaceStale();
    }

    /// <summary>Puts an order on the board that the tutorial needs.</summary>
    /// <param name="itemId">The id of the good, which must be among those that the board may ask for.</param>
    /// <param name="itemQty">-1 leaves the amount to the board.</param>
    /// <param name="coins">The reward for an order that is there already. Below 1 it stays as it is.</param>
    public void ForceItemOffer(string itemId, int itemQty, int coins)
    {
        RefreshOffers();
        if (_merchantOffers.Find(offer => offer.itemId == itemId) is { } present)
        {
            if (itemQty != -1)
                present.amount = itemQty;
            if (coins >= 1)
                present.coinPrice = coins;
            UpdateVisual();
            return;
        }
        if (BuildOfferPool(sort: true).Find(offer => offer.itemId == itemId) is not { } wanted)
            return;
        if (itemQty != -1)
            wanted.amount = itemQty;
        var place = Math.Min(IsBasic(wanted) ? 0 : FirstOther, _merchantOffers.Count);
        if (place == _merchantOffers.Count)
            _merchantOffers.Add(wanted);
        else if (_merchantOffers.FindIndex(place, offer => IsBasic(offer) == IsBasic(wanted) && !IsForQuest(offer.itemId)) is >= 0 and var free)
            place = free;
        Put(wanted, place);
        UpdateVisual();
        UpdateOfferData();
    }

    protected override void SortOffers()
    {
        var others = _merchantOffers.FindAll(static offer => !IsBasic(offer));
        _merchantOffers.RemoveAll(static offer => !IsBasic(offer));
        _merchantOffers.AddRange(others);
    }

    /// <summary>What a quest waits for is asked for at any level. Otherwise nobody could end the quest without gems.</summary>
    protected override bool IsWanted(ProtoInventoryItem item) => base.IsWanted(item) || IsForQuest(item.id);

    private static bool IsBasic(ProtoMerchantOffer offer) => offer.sourceId == BASIC;

    /// <summary>A young farm only grows one thing or two, so several simple orders ask for the same, each for another amount.</summary>
    private void AddMoreOfTheSame()
    {
        if (Lessons.IsFTUEActive())
            return;
        for (var more = 1; BasicCount < numBasicItems && BuildOfferPool(sort: false).Find(IsBasic) is { } order; more++)
        {
            var price = order.coinPrice / order.amount;
            order.amount += more;
            order.coinPrice = price * order.amount;
            _merchantOffers.Add(order);
        }
    }

    /// <summary>Replaces orders from yesterday if the player still has none of their goods, but not what a quest waits for.</summary>
    private void ReplaceStale()
    {
        var now = WQTime.CurrentUnix();
        for (var i = 0; i < _merchantOffers.Count; i++)
        {
            var order = _merchantOffers[i];
            // The clock may have been ahead when the order came.
            if (order.since == 0 || order.since > now)
                order.since = now;
            else if (IsStale(order, now) && !Lessons.IsFTUEActive() && !IsForQuest(order.itemId) && GetNewOffer(i, isDismiss: false) is { } next)
            {
                next.since = now;
                Put(next, i);
                WQGameManager.RequestSaveUserBlob();
            }
        }
    }

    private static bool IsStale(ProtoMerchantOffer order, long now) =>
        now - order.since >= StaleSeconds && order.state.Length == 0 && !HasAny(order);

    private bool IsForQuest(string? good) =>
        WQProtoDatabase.All<ProtoQuest>().Any(quest => quest.runtimeState == ProtoQuestState.Active && quest.tasks.Any(task =>
            task is { type: QuestTaskType.MarketSellOffers, param.Length: > 0 } && !WQQuestManager.CheckTask(task)
            && task.param.IsOpenOrHolds(good) && task.param2.IsOpenOrHolds(merchantId)));

    private static bool HasAny(ProtoMerchantOffer order) => order.items?.Any(static line => InventoryHelper.CountOf(line.itemId) > 0) == true;

    private void AddIfValid(ProtoMerchantOffer? offer)
    {
        if (offer is not null && ValidateOffer(offer))
            _merchantOffers.Add(offer);
    }

    /// <summary>Puts up the first orders before anybody looks at the board.</summary>
    private void OnWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        RefreshOffers();
        UpdateVisual();
    }

    private void UpdateVisual() => Get<MerchantUpdateVisual>()?.CheckAndUpdateVisual();
}
