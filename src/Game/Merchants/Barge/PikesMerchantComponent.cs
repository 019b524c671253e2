namespace Shopvane;

/// <summary>
/// The river barge's offers. At each visit it craves one good, and pays its bonus only for that and for what is made of it. At least one offer asks for these.
/// </summary>
public class PikesMerchantComponent : MerchantMangerComponent
{
    private static PikesMerchantComponent? home;

    private long lastTimestamp;
    private bool isLoaded;

    /// <summary>Raised when the barge has come or gone.</summary>
    public event Action? Changed;

    /// <summary>Whether the barge lies at the jetty.</summary>
    public bool isActive { get; private set; }

    /// <summary>The good that the barge craves now or, while it is away, will crave next time.</summary>
    public string specialItemId { get; private set; } = "";

    /// <summary>When the present visit, or the time away, is over.</summary>
    public long EndTime => lastTimestamp + ((isActive ? _merchantData?.activeSeconds : _merchantData?.waitSeconds) ?? 0);

    public static object IsPikesBargeOpen() => home != null && home.isActive;

    public override void Awake()
    {
        base.Awake();
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
        WQLevelManager.LevelUp += OnLevelUp;
        if (WQGameManager.VisitMode)
            return;
        home = this;
        NotificationManager.Leaving += AskForReminders;
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        WQLevelManager.LevelUp -= OnLevelUp;
        NotificationManager.Leaving -= AskForReminders;
    }

    public override void Update()
    {
        if (!isLoaded || WQGameManager.VisitMode || _merchantData is null)
            return;
        // If the clock was set back, the present period lasts no longer than a whole one.
        lastTimestamp = Math.Min(lastTimestamp, WQTime.CurrentUnix());
        var end = EndTime;
        if (WQTime.CurrentUnix() <= end)
            return;
        SetActiveState(!isActive);
        // The barge may have left while the game was closed, and be back already.
        if (!isActive)
            lastTimestamp = end;
    }

    /// <summary>Lets the barge come or go now. When it goes, it chooses its offers for the next time.</summary>
    public void SetActiveState(bool active)
    {
        (isActive, lastTimestamp) = (active, WQTime.CurrentUnix());
        // What lay on its deck has gone with it.
        if (active)
            StowAway();
        else
            Renew();
        WQGameManager.RequestSaveUserBlob();
        Changed?.Invoke();
    }

    /// <summary>Chooses the good that the barge craves, by weight. Goods that the player holds come up half as often.</summary>
    public void PickSpecialItem()
    {
        var offers = BuildOfferPool(sort: false);
        var candidates = (_merchantData?.sources ?? [])
            .Where(source => source.pikeSpecialChance != 0 && offers.Exists(offer => IsMadeOf(offer, source.itemId!)));
        specialItemId = Weighted.Pick(candidates, Weight)?.itemId ?? specialItemId;

        static float Weight(ProtoMerchantSource source) => source.pikeSpecialChance * (InventoryHelper.CountOf(source.itemId!) > 0 ? 0.5f : 1f);
    }

    public override ProtoMerchantOffer? GetNewOffer(int oldOfferIndex, bool isDismiss)
    {
        var offer = base.GetNewOffer(oldOfferIndex, isDismiss);
        if (offer is not null)
            CorrectItemBonus(offer);
        return offer;
    }

    public override void RefreshOffers()
    {
        var size = _merchantData?.maxOffers ?? 0;
        for (var missing = size - _merchantOffers.Count; missing > 0; missing--)
            if (GetNewOffer(-1, isDismiss: false) is { } offer)
                _merchantOffers.Add(offer);
        while (_merchantOffers.Count > size)
            _merchantOffers.RemoveAt(Rng.Range(0, _merchantOffers.Count - 1));
        for (var i = 0; i < _merchantOffers.Count; i++)
        {
            _merchantOffers[i].index = i;
            CorrectItemBonus(_merchantOffers[i]);
        }
    }

    public override BlobSaveDictionary? GetBlobDataToSave()
    {
        var saved = base.GetBlobDataToSave()!;
        saved.Add("isActive", isActive ? "true" : "false");
        saved.Add("lastTimestamp", lastTimestamp);
        saved.Add("specialItemId", specialItemId);
        return saved;
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        base.RestoreFromBlobData(membersAndValues);
        isActive = QXUtil.GetOrDefault(membersAndValues, "isActive", false);
        lastTimestamp = QXUtil.GetOrDefault(membersAndValues, "lastTimestamp", 0L);
        specialItemId = QXUtil.GetOrDefault(membersAndValues, "specialItemId", "");
    }

    /// <summary>For a farm that makes few goods, the barge also asks for others, instead of coming for nothing.</summary>
    protected override List<ProtoMerchantOffer> BuildOfferPool(bool sort)
    {
        var pool = base.BuildOfferPool(sort);
        return pool.Count >= _merchantData?.maxOffers ? pool : [.. pool, .. SortOfferPool(OffersFor(mustBeMade: false))];
    }

    protected override bool ValidateOffer(ProtoMerchantOffer offer) => !_merchantOffers.Exists(other => other.id == offer.id);

    /// <summary>An offer for the craved good, unless there is one already.</summary>
    protected override ProtoMerchantOffer? EnsureInventoryOffer(List<ProtoMerchantOffer> offers) =>
        _merchantOffers.Exists(IsCraved) ? null : offers.Concat(BuildOfferPool(sort: true)).FirstOrDefault(IsCraved);

    private void CorrectItemBonus(ProtoMerchantOffer offer)
    {
        if (!IsCraved(offer))
            (offer.bonus, offer.xpBonus) = (0, 0);
    }

    private bool IsCraved(ProtoMerchantOffer offer) => IsMadeOf(offer, specialItemId);

    private static bool IsMadeOf(ProtoMerchantOffer offer, string good) => offer.items?.All(line => IsMadeOf(line.itemId, good)) == true;

    /// <summary>Whether an item is this good, or made of it.</summary>
    private static bool IsMadeOf(string item, string good) => item == good || (Items?.GetItem(item)?.purchaseCosts ?? []).Any(cost => IsMadeOf(cost.Key, good));

    private void AskForReminders(NotificationManager reminders)
    {
        if (_merchantData is not { } merchant || WQLevelManager.CurLevel < merchant.levelUnlock)
            return;
        if (isActive)
            MerchantManager.AddMerchantDepartingLocalNotification(
                merchant, lastTimestamp, IncompleteOfferCount(), Farewell.ReadyFor(_merchantOffers));
        else
            MerchantManager.AddMerchantReturnedLocalNotification(merchant, lastTimestamp, IncompleteOfferCount());
    }

    private void Renew()
    {
        _merchantOffers.Clear();
        PickSpecialItem();
        RefreshOffers();
    }

    private void OnWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;
        isLoaded = true;
        if (specialItemId.Length == 0)
            PickSpecialItem();
        Changed?.Invoke();
    }

    /// <summary>The barge comes at once when the player reaches its level.</summary>
    private void OnLevelUp(WQLevelManager levelManager, ProtoLevel newLevel)
    {
        if (!isLoaded || newLevel.level != _merchantData?.levelUnlock)
            return;
        Renew();
        SetActiveState(true);
    }
}
