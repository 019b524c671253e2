namespace Shopvane;

/// <summary>
/// The river barge's offers. Each visit it craves one good, and pays its bonus only for that and for what is made of it.
/// One offer at least asks for such.
/// </summary>
public class PikesMerchantComponent : MerchantMangerComponent
{
    private static PikesMerchantComponent? home;

    private long lastTimestamp;
    private bool isLoaded;

    /// <summary>It lies at the jetty.</summary>
    public bool isActive { get; private set; }

    /// <summary>What it craves now; while it is away, what it will crave.</summary>
    public string specialItemId { get; private set; } = "";

    /// <summary>It came or went.</summary>
    public event Action? Changed;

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
        // After the clock was set back no period is longer than from its beginning.
        lastTimestamp = Math.Min(lastTimestamp, WQTime.CurrentUnix());
        if (WQTime.CurrentUnix() > EndTime)
            SetActiveState(!isActive);
    }

    /// <summary>It comes or goes now. Going, it makes up its mind for the next time.</summary>
    public void SetActiveState(bool active)
    {
        (isActive, lastTimestamp) = (active, WQTime.CurrentUnix());
        // It takes along what lies on its deck.
        if (active)
            StowAway();
        else
            Renew();
        WQGameManager.RequestSaveUserBlob();
        Changed?.Invoke();
    }

    /// <summary>By weight; what the player holds already comes up half as often.</summary>
    public void PickSpecialItem()
    {
        var offers = BuildOfferPool(false);
        var candidates = (_merchantData?.sources ?? [])
            .Where(source => source.pikeSpecialChance != 0 && offers.Exists(offer => IsMadeOf(offer, source.itemId!)))
            .ToList();
        if (candidates.Count == 0)
            return;
        var rest = candidates.Sum(Weight) * Rng.Value;
        var special = candidates.Find(source => (rest -= Weight(source)) < 0f)?.itemId;
        specialItemId = special ?? (specialItemId.Length > 0 ? specialItemId : candidates[0].itemId ?? "");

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
            if (GetNewOffer(-1, false) is { } offer)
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

    /// <summary>For a farm that makes few goods it also asks for others, rather than come for nothing.</summary>
    protected override List<ProtoMerchantOffer> BuildOfferPool(bool sort)
    {
        var pool = base.BuildOfferPool(sort);
        return pool.Count >= _merchantData?.maxOffers ? pool : [.. pool, .. SortOfferPool(OffersFor(mustBeMade: false))];
    }

    protected override bool ValidateOffer(ProtoMerchantOffer offer) => !_merchantOffers.Exists(other => other.id == offer.id);

    /// <summary>What it craves, as long as no other offer asks for it.</summary>
    protected override ProtoMerchantOffer? EnsureInventoryOffer(List<ProtoMerchantOffer> offers) =>
        _merchantOffers.Exists(IsCraved) ? null : offers.Concat(BuildOfferPool(true)).FirstOrDefault(IsCraved);

    private void CorrectItemBonus(ProtoMerchantOffer offer)
    {
        if (!IsCraved(offer))
            (offer.bonus, offer.xpBonus) = (0, 0);
    }

    private bool IsCraved(ProtoMerchantOffer offer) => IsMadeOf(offer, specialItemId);

    private static bool IsMadeOf(ProtoMerchantOffer offer, string good) => offer.items?.All(line => IsMadeOf(line.itemId, good)) == true;

    /// <summary>The good itself, or what is made of it.</summary>
    private static bool IsMadeOf(string item, string good) => item == good || (Items?.GetItem(item)?.purchaseCosts ?? []).Any(cost => IsMadeOf(cost.Key, good));

    private void AskForReminders(NotificationManager reminders)
    {
        if (_merchantData is not { } merchant || WQLevelManager.CurLevel < merchant.levelUnlock)
            return;
        if (isActive)
            MerchantManager.AddMerchantDepartingLocalNotification(merchant, lastTimestamp, IncompleteOfferCount());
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

    /// <summary>Whoever may meet it need not wait for it.</summary>
    private void OnLevelUp(WQLevelManager levelManager, ProtoLevel newLevel)
    {
        if (!isLoaded || newLevel.level != _merchantData?.levelUnlock)
            return;
        Renew();
        SetActiveState(true);
    }
}
