using System.Text.Json;
using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Checks that prices and rewards fit together: no reward is worth more than the work for it, no game prints
/// gems, the purse can hold what things cost, and goods bring more than what they are made of.
/// </summary>
internal sealed class Worth
{
    /// <summary>The largest part of a step's cost that a long task may pay.</summary>
    private const float LargestReward = 0.2f;

    private const float LeastGain = 1.05f;

    /// <summary>
    /// Goods can be sold out of a storage at once and in any number. So there they bring at most this many times the
    /// worth of their ingredients, and one coin for this many seconds of work. Orders pay far better.
    /// </summary>
    private const float MostGainInStorage = 1.25f, SecondsForCoin = 10f;

    private const int MostCoinsOfFreeCard = 50;

    /// <summary>
    /// How often the street's shops pay in two hours plus a visit of twenty minutes, and after how many such visits an upgrade must have paid off.
    /// </summary>
    private const int RoundsAVisit = 28, MostVisits = 250;

    /// <summary>How many times a car must at least earn all it can in a bay before it has paid for itself.</summary>
    private const int FewestTrips = 4;

    private readonly string source;
    private readonly Problems problems;

    private Worth(string source, Problems problems) => (this.source, this.problems) = (source, problems);

    public static void Run(string source, IReadOnlyDictionary<string, ProtoData> records, Problems problems)
    {
        var worth = new Worth(source, problems);
        worth.CheckGoods(records);
        worth.CheckTasks();
        worth.CheckFamily(records);
        worth.CheckCards();
        worth.CheckPocketMoney();
        worth.CheckStreet();
        worth.CheckCars();
    }

    private void CheckGoods(IReadOnlyDictionary<string, ProtoData> records)
    {
        var rates = records.Values.OfType<ProtoLevel>().ToDictionary(static level => level.level, static level => level.coinsPerCrown);
        foreach (var goods in records.Values.OfType<ProtoInventoryItem>().Where(static item => item is { offerPrice: > 0, source1.Length: > 0 }))
        {
            var made = MadeOf(goods, static part => part.offerPrice);
            if (goods.offerPrice < LeastGain * made)
                Complain($"{goods.id} brings {goods.offerPrice}, and what it is made of {made}");
            var costs = MostGainInStorage * MadeOf(goods, static part => part.sellPrice) + goods.creationTimeSeconds / SecondsForCoin;
            if (goods.sellPrice > costs)
                Complain($"{goods.id} sells for {goods.sellPrice} out of the storage, and making it is worth {costs:0}");
            if (rates.TryGetValue(goods.levelUnlock, out var rate) && goods.hardCashPrice * rate < goods.offerPrice)
                Complain($"{goods.id} costs {goods.hardCashPrice} gems, and brings more coins than they do");
            if (!goods.seafaringBlackList && goods.maxSeafaringPrice < goods.offerPrice)
                Complain($"players can ask at most {goods.maxSeafaringPrice} for {goods.id} at their stall, and merchants pay {goods.offerPrice}");
        }

        int MadeOf(ProtoInventoryItem goods, Func<ProtoInventoryItem, int> price) =>
            (goods.purchaseCosts ?? []).Sum(cost => records.GetValueOrDefault(cost.Key) is ProtoInventoryItem part ? price(part) * cost.Value : 0);

        void Complain(string what) => problems.Add($"{Path.Combine(source, "data")}: error CB040: {what}");
    }

    private void CheckTasks()
    {
        var halls = Rows("config/market/marketlevelData.xml", "markeLevels>0>markeLevel")
            .ToDictionary(static row => row.Int("level"), static row => Amount(row, "upgradeItems"));
        var shelves = Rows("config/market/marketshelfLevelData.xml", "MarketShelfLevels>0>MarketShelfLevel")
            .GroupBy(static row => row.Int("level") + 1)
            .ToDictionary(static rows => rows.Key, static rows => rows.Last().Int("upgradeCost"));
        var goods = Rows("config/market/marketGoodsPropertyData.xml", "marketProperties>0>marketProperty")
            .ToDictionary(static row => row.Int("id"), static row => row.Ints("restockPrice", '|')[0]);
        var street = Rows("config/market/marketShopText.xml", "MarketShops>0>MarketShop")
            .ToLookup(static row => row.Int("category") + 1, static row => (Level: row.Int("level"), Cost: Amount(row, "upgradeConsume")));
        var houses = Rows("config/market/marketHouseText.xml", "MarketHouses>0>MarketHouse")
            .ConvertAll(static row => (Level: row.Int("level"), Cost: Amount(row, "upGradeCost")));
        foreach (var task in Rows("config/quests/Asset_MarketMainTask.xml", "MainTasks>0>MainTask"))
        {
            var goal = task.Int("targetNum");
            var coins = Currency.Item.LoadList(task.Text("taskReward")).Find(static reward => reward.key == "coin")?.amount ?? 0;
            var cost = task.Int("TaskKind") switch
            {
                1 => halls.GetValueOrDefault(goal),
                2 => 20 * goods.GetValueOrDefault(int.TryParse(task.Text("taskName"), out var id) ? id : 0),
                5 => shelves.GetValueOrDefault(goal),
                6 => street[task.Int("taskName")].Where(step => step.Level < goal).Sum(static step => step.Cost),
                7 => houses.Where(step => step.Level < goal).Sum(static step => step.Cost),
                _ => 0,
            };
            Expect(task, cost == 0 || coins <= LargestReward * cost, $"pays {coins} coins for what costs {cost}");
        }
    }

    private void CheckFamily(IReadOnlyDictionary<string, ProtoData> records)
    {
        foreach (var task in Rows("config/family/tasks.xml", "FamilyTasks>0>FamilyTask"))
            if (records.GetValueOrDefault(task.Text("itemName") ?? "") is ProtoInventoryItem goods)
                Expect(task, task.Int("submitCoins") <= goods.offerPrice, $"pays more for {goods.id} than merchants do");
    }

    /// <summary>The player pays gems to turn cards. Each must give more coins than the ones before, and the first, which is free, only a few.</summary>
    private void CheckCards()
    {
        foreach (var deck in Rows("config/quests/Asset_MagicCard.xml", "MagicCards>0>MagicCard"))
        {
            var (most, times) = (0, 1);
            for (var turn = 1; turn <= MagicCardContent.Size; turn++)
            {
                var card = deck.Read("card" + turn, static text => new Currency.Item(text));
                var isDouble = card.key == "double";
                var isDearer = card.key == "coin" && card.amount * times > most;
                var isSound = isDouble || isDearer && (turn > 1 || card.amount <= MostCoinsOfFreeCard);
                Expect(deck, isSound, $"card {turn} gives {card.amount} {card.key}");
                (most, times) = isDouble ? (most, card.amount) : (card.amount * times, 1);
            }
        }
    }

    private void CheckPocketMoney()
    {
        var file = Path.Combine(source, "config/pocket-money.json");
        if (!File.Exists(file))
            return;
        using var rule = JsonDocument.Parse(File.ReadAllText(file));
        var most = rule.RootElement.GetProperty("most").GetInt32();
        foreach (var (name, path, column) in new[]
        {
            ("config/market/Asset_MarketGift.xml", "MarketGifts>0>MarketGift", "payId"),
            ("config/shop/Asset_StoreCurrency.xml", "StoreShops>0>StoreShop", "payid"),
            ("config/shop/Asset_AwardItems.xml", "AwardItems>0>AwardItem", "PayId"),
        })
            foreach (var row in Rows(name, path))
                Expect(row, PayConstant.InPlayMoney(row.Int(column)) <= most, "costs more than the purse holds");
        var offers = Rows("config/market/Asset_MarketGift.xml", "MarketGifts>0>MarketGift");
        if (offers.Count == 0)
            return;
        var inAWeek = 7 * rule.RootElement.GetProperty("day").GetInt32();
        Expect(offers[0], offers.Min(static offer => PayConstant.InPlayMoney(offer.Int("payId"))) <= inAWeek, "no offer can be paid after a week");
    }

    private void CheckStreet()
    {
        var steps = Rows("config/market/marketShopText.xml", "MarketShops>0>MarketShop").ToDictionary(static row => (row.Int("category"), row.Int("level")));
        foreach (var ((shop, level), row) in steps)
        {
            if (!steps.TryGetValue((shop, level + 1), out var next))
                continue;
            var more = (next.Int("currency") - row.Int("currency")) * RoundsAVisit;
            var price = Amount(row, "upgradeConsume");
            Expect(row, price <= MostVisits * more, $"the next step costs {price} and brings {more} a visit");
        }
    }

    private void CheckCars()
    {
        foreach (var car in Rows("config/market/marketCarText.xml", "CarConfs>0>CarConf"))
        {
            var (price, trip) = (Amount(car, "upgradeCurrency"), car.Int("maxParkTime") / 60 * Amount(car, "earn"));
            Expect(car, price >= FewestTrips * trip, $"costs {price} and earns {trip} each time");
        }
    }

    private static int Amount(XMLNode row, string column) => row.Read(column, static text => new Currency.Item(text)).amount;

    private List<XMLNode> Rows(string file, string path)
    {
        var name = Path.Combine(source, file);
        return File.Exists(name) ? [.. new XmlTable(File.ReadAllText(name), name).Records(path)] : [];
    }

    private void Expect(XMLNode at, bool isSound, string complaint)
    {
        if (!isSound)
            problems.Add($"{at.Place}: error CB040: {complaint}");
    }
}
