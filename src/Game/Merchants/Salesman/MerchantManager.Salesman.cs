namespace Shopvane;

/// <summary>The travelling salesman's orders: the present one, and the last few that are over.</summary>
public partial class MerchantManager
{
    public const int MAX_TROLL_MERCHANT_HISTORY = 3;

    /// <summary>The prefix of the preference that tells whether the player has read a merchant's wishes; the merchant's id follows.</summary>
    internal const string SeenWishes = "SeenTrollMerchantItem_";

    private const string TrollOrders = "_currentTrollOrders";

    /// <summary>The orders of each merchant. The first one of a list is the present order.</summary>
    private readonly Dictionary<string, List<ProtoTrollMerchantOrder>> _trollMerchantOrders = [];

    private bool _gettingTrollOrder;

    public delegate void TrollMerchantOrderStartedHandler(string merchantId);

    public static event TrollMerchantOrderStartedHandler? OnTrollMerchantOrderStarted;

    public static void RaiseTrollMerchantOrderStarted(string merchantId) => OnTrollMerchantOrderStarted?.Invoke(merchantId);

    public List<ProtoTrollMerchantOrder>? getTrollMerchantOrders(string merchantId) => _trollMerchantOrders.GetValueOrDefault(merchantId);

    public ProtoTrollMerchantOrder? GetTopTrollMerchantOrder(string merchantId) => getTrollMerchantOrders(merchantId)?.FirstOrDefault();

    /// <summary>The present order, even if it is over. One that is filled but not paid yet stands in the way of the next.</summary>
    /// <param name="merchantId">The merchant whose order it is.</param>
    /// <param name="createNewIfNeeded">Whether the merchant thinks of something new when the present order is over.</param>
    public ProtoTrollMerchantOrder? GetActiveTrollOrder(string merchantId, bool createNewIfNeeded)
    {
        if (_gettingTrollOrder)
            return null;
        _gettingTrollOrder = true;
        ProtoTrollMerchantOrder? order;
        try
        {
            var top = GetTopTrollMerchantOrder(merchantId);
            if (!createNewIfNeeded || top?.state == "completed" || top?.state == "active" && WQTime.CurrentUnix() < top.endtime)
                return top;
            if (top is not null && top.state != "collected" && top.endtime <= WQTime.CurrentUnix())
                top.state = "expired";
            order = GetNewTrollOrder(merchantId);
        }
        finally
        {
            _gettingTrollOrder = false;
        }
        if (order is not null)
            RaiseTrollMerchantOrderStarted(merchantId);
        return order;
    }

    public void SetTrollOrderState(string merchantId, string state)
    {
        if (state is not ("completed" or "collected" or "expired" or "skipped") || GetTopTrollMerchantOrder(merchantId) is not { } order)
            return;
        order.state = state;
        WQGameManager.RequestSaveUserBlob();
    }

    public BlobSaveDictionary GetSaveDataForProtoTrollMerchantOrders(string merchantId)
    {
        var saved = new BlobSaveDictionary();
        foreach (var (i, order) in (getTrollMerchantOrders(merchantId) ?? []).Take(MAX_TROLL_MERCHANT_HISTORY).Index())
            saved.Add("order" + i, new BlobSaveDictionary
            {
                { "id", order.id },
                { "merchantId", order.merchantId },
                { "endtime", order.endtime },
                { "state", order.state },
                { "cost", Counts(order.cost) },
                { "reward", Counts(order.reward) },
            });
        return saved;

        static BlobSaveDictionary Counts(Dictionary<string, int>? items)
        {
            var counts = new BlobSaveDictionary();
            foreach (var (item, count) in items ?? [])
                counts.Add(item, count);
            return counts;
        }
    }

    public static void RestoreProtoTrollMerchantOrder(ProtoTrollMerchantOrder order, OrderedMap record)
    {
        order.id = record.GetValueOrDefault("id") as string;
        order.merchantId = record.GetValueOrDefault("merchantId") as string;
        order.state = record.GetValueOrDefault("state") as string;
        order.endtime = QXUtil.GetOrDefault(record, "endtime", 0L);
        order.cost = Counts("cost");
        order.reward = Counts("reward");

        Dictionary<string, int> Counts(string key) =>
            QXUtil.GetDictionary(record, key) is { } saved ? saved.Keys.ToDictionary(static item => item, item => QXUtil.GetOrDefault(saved, item, 0)) : [];
    }

    /// <summary>How many of a good the salesman wants: about as many as can be made in that time, or are in stock.</summary>
    public static int AmountWished(int seconds, int makeSeconds, int have, int most)
    {
        var makeable = seconds / Math.Max(1, makeSeconds);
        var least = Math.Max(1, Math.Min(most, makeable - 1));
        return Rng.Range(least, Math.Min(most, makeable + have) + 1);
    }

    private void RestoreTrollOrders(string merchantId, OrderedMap section)
    {
        if (QXUtil.GetDictionary(section, merchantId + TrollOrders) is not { } saved)
            return;
        List<ProtoTrollMerchantOrder> orders = [];
        for (var i = 0; i < MAX_TROLL_MERCHANT_HISTORY; i++)
            if (QXUtil.GetDictionary(saved, "order" + i) is { } record)
            {
                orders.Add(new ProtoTrollMerchantOrder());
                RestoreProtoTrollMerchantOrder(orders[^1], record);
                // If the clock was set back, an order stays open no longer than a new one.
                orders[^1].endtime = WQTime.EndOfWait(orders[^1].endtime, GetMerchant(merchantId)?.activeSeconds ?? 0);
            }
        _trollMerchantOrders[merchantId] = orders;
    }

    /// <summary>Makes a new order. Null when the merchant isn't open yet, or there is nothing to wish for.</summary>
    private ProtoTrollMerchantOrder? GetNewTrollOrder(string merchantId)
    {
        var level = WQLevelManager.CurLevel;
        if (GetMerchant(merchantId) is not { } merchant || level < merchant.levelUnlock)
            return null;
        List<ProtoMerchantOffer> pool = [];
        foreach (var source in merchant.sources ?? [])
            if (ItemManager.Instance?.GetItem(source.itemId) is { } item)
                AddItemToDragonOfferPool(pool, pool, pool, item, SourceType.mill, merchantId, level);
        if (merchant.checkCraftingAbility && pool.FindAll(static offer => offer.protoItem!.IsAtHome()) is { Count: > 0 } makeable)
            pool = makeable;
        if (pool.Count == 0)
            return null;
        Prefs.SetInt(SeenWishes + merchantId, 0);

        var goods = pool.OrderBy(static _ => Rng.Range(0, int.MaxValue)).Take(CountOfWishes(pool.Count)).ToList();
        var seconds = (int)MathF.Ceiling(Tuning("TravelingSalesmanWorkTime") * 60f / goods.Count);
        var (cost, coins, xp) = (new Dictionary<string, int>(), 0, 0);
        foreach (var good in goods)
        {
            var amount = AmountWished(
                seconds, good.protoItem!.creationTimeFromScratchSeconds, InventoryHelper.CountOf(good.itemId), Tuning("TravelingSalesmanMaxStackCount"));
            cost[good.itemId] = amount;
            coins += amount * good.coinPrice;
            xp += good.xp;
        }
        var order = new ProtoTrollMerchantOrder
        {
            cost = cost,
            reward = new Dictionary<string, int> { ["coin"] = coins, ["xp"] = xp },
            state = "active",
            endtime = WQTime.CurrentUnix() + merchant.activeSeconds,
        };
        if (!_trollMerchantOrders.TryGetValue(merchantId, out var orders))
            _trollMerchantOrders[merchantId] = orders = [];
        orders.Insert(0, order);
        if (orders.Count > MAX_TROLL_MERCHANT_HISTORY)
            orders.RemoveAt(MAX_TROLL_MERCHANT_HISTORY);
        WQGameManager.RequestSaveUserBlob();
        return order;
    }

    private static int CountOfWishes(int goods)
    {
        var two = TuningManager.EvaluateTuningValue(TuningManager.GetProtoTuning("TravelingSalesman2ItemPercent")?.expressionValue) / 100.0;
        var three = TuningManager.EvaluateTuningValue(TuningManager.GetProtoTuning("TravelingSalesman3ItemPercent")?.expressionValue) / 100.0;
        double draw = Rng.Value;
        if (goods >= 3)
            return draw <= three ? 3 : draw <= two + three ? 2 : 1;
        return goods == 2 && draw <= two ? 2 : 1;
    }
}
