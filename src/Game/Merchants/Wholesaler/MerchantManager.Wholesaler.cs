namespace Shopvane;

/// <summary>What the wholesaler orders: three goods in crates, as much as the player managed lately.</summary>
public partial class MerchantManager
{
    private const string Stamps = "deck_ses_stamps", Difficulty = "E3D", Wins = "ConsecutiveWin", Losses = "ConsecutiveLoss";

    private const int Goods = 3, CratesWithoutLevel = 2, LeastBonus = 10;

    /// <summary>The present set of orders, or else the first one. Null when there are no goods for it.</summary>
    public List<ProtoMerchantOffer>? GetDragonOffers(string merchantId) => _merchantOffers.GetValueOrDefault(merchantId) ?? GetNewDragonOffers(merchantId);

    /// <summary>Makes a new set from other goods than the present one. If there are none, the present set stays, and the result is null.</summary>
    public List<ProtoMerchantOffer>? GetNewDragonOffers(string merchantId)
    {
        var level = WQLevelManager.CurLevel;
        if (GetMerchant(merchantId) is not { } merchant || merchant.levelUnlock > level || TuningManager.Instance is not { } tuning)
            return null;
        List<ProtoMerchantOffer> shortWork = [], mediumWork = [], longWork = [];
        foreach (var source in merchant.sources ?? [])
            if (ItemManager.Instance?.GetItem(source.itemId) is { } item)
                AddItemToDragonOfferPool(shortWork, mediumWork, longWork, item, SourceType.mill, merchantId, level);
        if (shortWork.Count == 0 || mediumWork.Count == 0 || longWork.Count == 0)
            return null;

        var difficulty = UpdateDifficulty(tuning);
        var levelRecord = WQProtoDatabase.All<ProtoLevel>().LastOrDefault(record => record.level == level);
        if (levelRecord?.crateSize < Goods)
            return null;
        var limit = levelRecord is null ? CratesWithoutLevel : levelRecord.crateSize / Goods;
        List<ProtoMerchantOffer> set = [];
        foreach (var (offer, minutes) in ChooseGoods(merchant, shortWork, mediumWork, longWork, difficulty))
            set.AddRange(FillCrates(offer, minutes, difficulty, limit));
        for (var i = 0; i < set.Count; i++)
            set[i].index = i;
        _merchantOffers[merchantId] = set;
        WQGameManager.RequestSaveUserBlob();
        return set;
    }

    /// <summary>Adds a good to one of three pools, by how long it is made. What the merchant asks for at present is left out.</summary>
    public void AddItemToDragonOfferPool(
        List<ProtoMerchantOffer> shortWork, List<ProtoMerchantOffer> mediumWork, List<ProtoMerchantOffer> longWork,
        ProtoInventoryItem item, SourceType sourceType, string merchantId, int level)
    {
        if (!item.showInStorage || item.levelUnlock > level || item.hideInDragonMerchantLevel <= level)
            return;
        if (_merchantOffers.GetValueOrDefault(merchantId)?.Exists(offer => offer.itemId == item.id) == true)
            return;
        if (HasItem(shortWork) || HasItem(mediumWork) || HasItem(longWork))
            return;
        var merchant = GetMerchant(merchantId);
        var made = WQEntitiesManager.GetWorldEntitiesByProtoId(item.id).Count;
        var seconds = item.creationTimeFromScratchSeconds;
        var pool = seconds < 60 * Tuning("WholesalerShortTime") ? shortWork : seconds < 60 * Tuning("WholesalerLongTime") ? mediumWork : longWork;
        pool.Add(new ProtoMerchantOffer
        {
            itemId = item.id,
            protoItem = item,
            sourceType = sourceType,
            sourceCount = made,
            xp = (int)MathF.Round((merchant?.xpBonusMultiplier ?? 1f) * item.offerXp),
            coinPrice = (int)MathF.Round((merchant?.goldBonusMultiplier ?? 1f) * item.offerPrice),
            chances = Rng.Value * (made > 0 ? 5f : 1f),
        });

        bool HasItem(List<ProtoMerchantOffer> offers) => offers.Exists(offer => offer.itemId == item.id);
    }

    /// <summary>How many seconds it takes to make an item with everything that goes into it; 0 for one that no storage holds.</summary>
    public static int GetMakeTime(string itemId) =>
        ItemManager.Instance?.GetItem(itemId) is { showInStorage: true } item ? item.creationTimeFromScratchSeconds : 0;

    /// <summary>The experience for the whole set.</summary>
    public int GetBonusXPAmount(string merchantId) =>
        GetDragonOffers(merchantId)?.Sum(static offer => offer.xp) is >= 2 and var sum ? sum / 2 : LeastBonus;

    public static string GetStampReward() => DecksOfCardsManager.Instance?.GetNextRoll(Stamps) ?? "";

    /// <summary>The stamp that the next complete set brings.</summary>
    public static string PeekStampReward() => DecksOfCardsManager.Instance?.PeekNextRoll(Stamps) ?? "";

    /// <summary>The record that the present set was made from, if any.</summary>
    public ProtoMerchantOrder? GetCurrentDragonOrder(string merchantId) =>
        _merchantOffers.GetValueOrDefault(merchantId) is [var first, ..]
            ? Array.Find(GetMerchant(merchantId)?.orders ?? [], order => order.id == first.orderId)
            : null;

    /// <summary>An offer's present price. It climbs from the base price at midnight until the offer's best time of day, and then falls back.</summary>
    public static int GetCurrentPrice(ProtoMerchantOffer offer)
    {
        var elapsed = Clock.LocalNow.TimeOfDay;
        return TimeSpan.TryParse(offer.bestTime, System.Globalization.CultureInfo.InvariantCulture, out var best) && elapsed <= best && best > TimeSpan.Zero
            ? offer.basePrice + (int)(offer.bonus * (elapsed / best))
            : offer.basePrice;
    }

    /// <param name="workSeconds">How long the player is to be busy with it.</param>
    /// <param name="makeSeconds">How long it takes to make one piece.</param>
    /// <param name="difficulty">How much work it is to be; 5 asks for exactly the given time.</param>
    /// <param name="limit">The largest number of crates.</param>
    public static (int Crates, int Amount) SizeCrates(int workSeconds, int makeSeconds, int difficulty, int limit)
    {
        var factor = difficulty switch
        {
            < 5 => 0.2f * difficulty,
            <= 7 => 1f + 0.25f * (difficulty - 5),
            _ => difficulty - 6f,
        };
        var total = (int)MathF.Ceiling(factor * workSeconds / Math.Max(1, makeSeconds));
        var crates = Math.Min(total, limit);
        return crates <= 0 ? (0, 0) : (crates, (total + crates - 1) / crates);
    }

    private static int Tuning(string id) => TuningManager.GetDynamicTuningValue(id);

    /// <summary>Works out the difficulty. When it changes, wins and losses are counted from 0 again.</summary>
    private static int UpdateDifficulty(TuningManager tuning)
    {
        var current = (int)tuning.GetTuningValue(Difficulty);
        var reset = TuningManager.EvaluateTuningValue(TuningManager.GetProtoTuning("WholesalerLapserTuningReset")?.expressionValue);
        var tuned = TuningManager.EvaluateTuningValue(TuningManager.GetProtoTuning(WQProtoDatabase.GetSetting("E3dTuningId"))?.expressionValue);
        var next = Math.Max(1, reset == current ? tuned : reset);
        tuning.SetTuningValue(Difficulty, next);
        if (next == current)
            return next;
        tuning.SetTuningValue(Wins, 0f);
        tuning.SetTuningValue(Losses, 0f);
        return next;
    }

    /// <summary>Chooses three goods: something quick, something slower, and a third that may take long.</summary>
    private static IEnumerable<(ProtoMerchantOffer Offer, int Minutes)> ChooseGoods(
        ProtoMerchant merchant, List<ProtoMerchantOffer> shortWork, List<ProtoMerchantOffer> mediumWork, List<ProtoMerchantOffer> longWork, int difficulty)
    {
        if (!merchant.checkCraftingAbility)
            yield break;
        var medium = Choose(mediumWork, 2);
        yield return (Choose(shortWork, 1)[0], Tuning("WholesalerShortWorkTime"));
        yield return (medium[0], Tuning("WholesalerMedWorkTime"));
        if (difficulty > Tuning("WholesalerMedLongDifficulty") || medium.Count < 2)
            yield return (Choose(longWork, 1)[0], Tuning("WholesalerLongWorkTime"));
        else
            yield return (medium[1], Tuning("WholesalerMedWorkTime"));

        // Takes goods that can be made, if there are enough of them.
        static List<ProtoMerchantOffer> Choose(List<ProtoMerchantOffer> pool, int least)
        {
            var makeable = pool.FindAll(static offer => offer.protoItem!.IsAtHome());
            return [.. (makeable.Count >= least ? makeable : pool).OrderByDescending(static offer => offer.chances)];
        }
    }

    /// <summary>Fills equal crates with as many goods as can be made in that time.</summary>
    private static IEnumerable<ProtoMerchantOffer> FillCrates(ProtoMerchantOffer offer, int minutes, int difficulty, int limit)
    {
        var (crates, amount) = SizeCrates(minutes * 60, GetMakeTime(offer.itemId), difficulty, limit);
        var cap = ExperimentManager.GetExperimentVariant("shopm_ses_crate_cap") >= 2
            ? (int)WQProtoDatabase.GetSetting("E3dCrateCap")
            : (int)MathF.Ceiling(FarmStorageManager.CurrentItemLimit(FarmStorageType.All)
                                 * (Tuning("WholesalerItemCapBase") / 100f + difficulty * (Tuning("WholesalerItemCapIncrement") / 100f)));
        amount = Math.Max(1, Math.Min(amount, cap));
        for (var i = 0; i < crates; i++)
        {
            var crate = offer.Clone();
            crate.items = [new MerchantOfferItem { itemId = offer.itemId, amount = amount }];
            crate.coinPrice = offer.coinPrice * amount;
            yield return crate;
        }
    }
}
