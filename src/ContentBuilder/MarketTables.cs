using System.Xml.Linq;
using PlayerSuitClothHelper;
using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Reads the supermarket's tables as the game does, and tells where one names something that another doesn't have or where a
/// list has a gap: the game would only notice when a player gets there.
/// </summary>
internal sealed class MarketTables
{
    private const int MarketLevels = 10;
    private const int ShelfLevels = 10;
    private const int CustomersPerSelection = 100;

    private static readonly string[] Walkers = ["MarketNpcBuyer", "MarketStarNpcBuyer", "MarketStarNpcFans", "MarketNpcPedestrain", "MarketNpcRobot"];

    private readonly string folder;
    private readonly Problems problems;
    private readonly HashSet<string> texts;

    private readonly record struct Entry<T>(T Row, XMLNode At);

    private MarketTables(string source, Problems problems)
    {
        folder = Path.Combine(source, "config", "market");
        texts = [.. TextKeys.OfTables(source)];
        this.problems = problems;
    }

    public static void Run(string source, Problems problems)
    {
        if (!Directory.Exists(Path.Combine(source, "config", "market")))
            return;
        var tables = new MarketTables(source, problems);
        try
        {
            tables.Check();
        }
        catch (InvalidDataException e)
        {
            // The remaining checks need a value that can't be read.
            tables.Add(e.Message);
        }
    }

    private void Check()
    {
        var levels = Read<MarkeLevelConf>("marketlevelData", "markeLevels>0>markeLevel");
        var praise = Read<MarketPriseLevelConf>("marketPriseLevelData", "markePriseLevels>0>markePriseLevel");
        Numbered(levels, "level", r => r.level, 1, MarketLevels);
        Numbered(praise, "level", r => r.level, 1, praise.Count);
        Rising(levels, "prise", r => r.prise);
        var totals = praise.Select((_, i) => praise.Take(i + 1).Sum(p => p.Row.prise)).ToList();
        foreach (var (row, at) in levels)
        {
            var isReached = row.priseLevel >= 1 && row.priseLevel <= totals.Count && totals[row.priseLevel - 1] == row.prise;
            Expect(at, isReached, $"prise {row.prise} is not where praise level {row.priseLevel} begins");
        }
        Numbered(Read<MarketPrefabPathConf>("marketprefabData", "marketPaths>0>marketPath"), "level", r => r.level, 1, MarketLevels);

        var goods = CheckGoods(totals);
        CheckShelves(goods, levels.Count);
        CheckStorehouse();
        CheckStars(goods);
        CheckBuildings();
        CheckDecorations(goods);
        CheckClothes();
        CheckDirections();
        CheckLines();
    }

    private HashSet<int> CheckGoods(List<int> praiseTotals)
    {
        var goods = Read("marketGoodsPropertyData", "marketProperties>0>marketProperty", MarketGoodConf.Load);
        Rising(goods, "id", r => r.id);
        foreach (var (row, at) in goods)
        {
            Named(at, $"ZGoodsName_{row.id}");
            Expect(at, row.id / 1000 == row.kind, "the id must begin with the kind");
            Expect(at, praiseTotals.Contains(row.unlockPrise), "unlockPrise is not where a praise level begins");
            Expect(at, !row.needAuthorize || row.authorizeCoin > 0 || row.authorizeDiamond > 0, "a licence needs a price");
            // At least half of what customers pay must be left for the player.
            var (buy, sell) = (at.Ints("restockPrice", '|'), at.Ints("sellPrice", '|'));
            Expect(at, buy.Length == 3 && sell.Length == 3, "prices need three entries");
            Expect(at, buy.Zip(sell).All(p => p.Second >= 2 * p.First), "sold for less than twice the cost");
        }
        return [.. goods.Select(g => g.Row.id)];
    }

    private void CheckShelves(HashSet<int> goods, int marketLevels)
    {
        var shelves = Read("marketshelfLevelData", "MarketShelfLevels>0>MarketShelfLevel", MarketShelfLevelConf.Load);
        foreach (var shelf in shelves.GroupBy(s => s.Row.id))
        {
            var table = shelf.ToList();
            Numbered(table, "level", r => r.level, 1, ShelfLevels);
            Rising(table, "restockNum", r => r.restockNum);
            Rising(table, "marketLevel", r => r.marketLevel, mayStay: true);
            Expect(table[0].At, shelf.Key >= 1000, "shelf ids begin at 1000");
        }
        foreach (var (row, at) in shelves)
        {
            Expect(at, row.goodData.Count == at.Texts("goods", '|').Length, "goods that cannot be read");
            foreach (var offered in row.goodData)
                Expect(at, goods.Contains(offered.goodId) && offered.goodId / 1000 == row.kind, $"there are no goods {offered.goodId} of this kind");
            Expect(at, row.upgradeCostItem == $"coin|{row.upgradeCost}", "upgradeCostItem and upgradeCost differ");
        }
        var kinds = Read<MarketShelfKindConf>("marketShelfKindData", "MarketShelfKinds>0>MarketShelfKind");
        var kindCount = kinds.Select(k => (k.Row.kind, k.Row.marketLevel)).Distinct().Count();
        if (kinds.Count > 0)
            Expect(kinds[0].At, kindCount == 5 * marketLevels, "needs five kinds for each market level");
        foreach (var (_, at) in Read<MarketShelfSelectConf>("marketShelfSelectText", "MarketShelfSelects>0>MarketShelfSelect"))
        {
            var chosen = at.Ints("arrShelfKind", ',');
            Expect(at, chosen.Length == CustomersPerSelection && chosen.All(k => k is >= 1 and <= 5), "needs exactly 100 kinds from 1 to 5");
        }
        var customers = Read<MarketNpcConf>("marketNpcData", "marketNpcs>0>marketNpc");
        Rising(customers, "goodsNum", r => r.goodsNum);
        var goodsInFullShelves = shelves.Where(s => s.Row.level == ShelfLevels).Sum(s => s.Row.restockNum);
        if (customers.Count > 0)
            Expect(customers[^1].At, customers[^1].Row.goodsNum >= goodsInFullShelves, "full shelves hold more goods than the last row");
    }

    private void CheckStorehouse()
    {
        var slots = Read<StoreHouseManager.StockSlotConfig>("StoreHouseStockSlotData", "StockSlotDatas>0>StockSlotData");
        Numbered(slots, "index", r => r.index, 0, slots.Count - 1);
        var storage = Read<StoreHouseManager.StorageConfig>("StoreHouseStorageData", "StorageDatas>0>StorageData");
        Numbered(storage, "level", r => r.level, 0, storage.Count - 1);
        Rising(storage, "storage", r => r.storage);
        _ = Read("marketDailyRandomMissionReward", "RandomMissionRewards>0>RandomMissionReward", DailyRandomMissionReward.Load);
        var missions = Read("Asset_MarketMisssion", "missionDatas>0>missionData", MarketMission.Load);
        foreach (var (row, at) in missions)
        {
            Named(at, row.name ?? "");
            var isRising = row.misstionNum is [var a, var b, var c] && a < b && b < c;
            Expect(at, isRising && row.missionReward.Count == 3, "needs three rising goals and three rewards");
        }
        for (var id = 0; id <= 20; id++)
            if (id != 19 && missions.Count > 0)
                Expect(missions[0].At, missions.Exists(m => m.Row.id == id), $"the game reports to mission {id}, which is missing");
        var skills = Read<MarketSkill>("Asset_MarketSkill", "MarketSkills>0>MarketSkill");
        var steps = Read<MarketSkillAddition>("Asset_MarketSkillAddition", "MarketSkillAdditions>0>MarketSkillAddition");
        foreach (var (row, at) in skills)
            for (var level = 0; level <= row.maxLevel; level++)
                Expect(at, steps.Exists(s => s.Row.id == row.id && s.Row.type == row.id && s.Row.level == level), $"level {level} has no step");
    }

    private void CheckStars(HashSet<int> goods)
    {
        var stars = Read("marketStarNpcData", "MarketStartNPCConfig>0>marketStarNpcs>0>marketStarNpc", MarketStarNpcConf.Load);
        Numbered(stars, "id", r => r.id, 0, stars.Count - 1);
        foreach (var (row, at) in stars)
        {
            Expect(at, goods.Contains(row.preferecesItem), $"there are no goods {row.preferecesItem}");
            string[] said = [.. row.InDoorTextConfig, .. row.OutDoorTextSuccessConfig, .. row.OutDoorTextFailConfig];
            foreach (var key in (string[])[at.Required("Name"), at.Required("nameIcon"), .. said])
                Named(at, key);
        }
        foreach (var (row, at) in Read<MarketStarNpcTaskConfig>("marketStarNpcData", "MarketStartNPCConfig>0>marketStarTasks>0>marketStarTask"))
            Expect(at, row.npcIdList.TrueForAll(id => id >= 0 && id < stars.Count), "names a star that does not exist");
    }

    private void CheckBuildings()
    {
        foreach (var shop in Read<MarketShopConf>("marketShopText", "MarketShops>0>MarketShop").GroupBy(s => s.Row.category))
        {
            var table = shop.ToList();
            Numbered(table, "level", r => r.level, 0, table.Count - 1);
            Expect(table[0].At, Enum.IsDefined((ShopCategory)shop.Key), $"there is no shop of category {shop.Key}");
            foreach (var (row, at) in table)
                Expect(at, row.outputTime > 0, "outputTime must be positive");
        }
        var houses = Read<MarketHouseConf>("marketHouseText", "MarketHouses>0>MarketHouse");
        Numbered(houses, "level", r => r.level, 0, houses.Count - 1);
        _ = Read<MarketYanJiuDianConf>("YanJiuDianText", "YanJiuDians>0>YanJiuDian");
        _ = Read<CarConf>("marketCarText", "CarConfs>0>CarConf");
        _ = Read<ParkConf>("marketParkText", "ParkConfs>0>ParkConf");
        _ = Read<CarportExpand>("Asset_CarportExpand", "CarportExpands>0>CarportExpand");
        var faces = Read<UserIcon>("Asset_UserIcons", "UserIcons>0>UserIcon");
        foreach (var (row, at) in Read<PlayerConf>("playersText", "PlayerConfs>0>PlayerConf"))
            Expect(at, faces.Exists(f => f.Row.id == row.headIcon), $"there is no face {row.headIcon}");
    }

    private void CheckDecorations(HashSet<int> goods)
    {
        var decorations = Read<MarketDecorateConf>("marketDecorateText", "MarketDecorates>0>MarketDecorate");
        foreach (var (row, at) in decorations)
        {
            Named(at, $"VDecorateName_{row.id}");
            Expect(at, row.id / 1000 == row.kind + 1, "the id must begin with the kind + 1");
        }
        var containers = Read<MarketContainerConf>("marketContainerText", "MarketContainers>0>MarketContainer");
        foreach (var place in containers.GroupBy(p => (p.Row.marketLevel, p.Row.kind)))
        {
            var ids = place.SelectMany(p => p.At.Ints("ContainerId", ',')).Order().ToList();
            Expect(place.First().At, ids.SequenceEqual(Enumerable.Range(0, ids.Count)), "places must be 0, 1, 2 … without gaps");
        }
        foreach (var (row, at) in Read<MarketGift>("Asset_MarketGift", "MarketGifts>0>MarketGift"))
        {
            Named(at, row.name);
            Expect(at, PayConstant.getPayPointPrice(row.payId) > 0, $"pay point {row.payId} has no price");
        }
        foreach (var (row, at) in Read<Currency>("../shop/Asset_GiftPackage", "Hotsells>0>Hotsell"))
            Expect(at, PayConstant.getPayPointPrice(row.payId) == PriceOf(at), $"pay point {row.payId} does not cost what the package does");
        var sold = Read<StoreCurrency>("../shop/Asset_StoreCurrency", "StoreShops>0>StoreShop");
        // A film costs nothing.
        foreach (var (row, at) in sold.Where(static one => one.Row.type != StoreCurrency.Film))
        {
            var isSound = PayConstant.getPayPointPrice(row.payid) is > 0 and var price && price == PriceOf(at);
            Expect(at, isSound, $"pay point {row.payid} does not cost what the row does");
        }
        _ = Read<LuckDrawClassificationConf>("Asset_LuckDrawClassification", "LuckDrawClassifications>0>LuckDrawClassification");
        foreach (var file in (string[])["Asset_LuckDrawCategory", "Asset_LuckDrawCategoryValentineDay", "Asset_LuckDrawCategorySummer"])
            foreach (var (row, at) in Read<LuckDrawCategoryConf>(file, "LuckDrawCategorys>0>LuckDrawCategory"))
                Expect(at, row.category switch
                {
                    CommodityCategory.Goods => goods.Contains(row.commodityID),
                    CommodityCategory.Decoration => decorations.Exists(d => d.Row.id == row.commodityID),
                    _ => true,
                }, $"there is no {row.category} {row.commodityID}");

        static int PriceOf(XMLNode at) => (int)Math.Round(100f * at.RequiredFloat("price"));
    }

    /// <summary>People in the street need something of every kind to wear.</summary>
    private void CheckClothes()
    {
        var clothes = Read<PlyerSuitClothConf>("playerClothData", "PlayerSuitCloths>0>PlayerSuitCloth");
        if (clothes.Count == 0)
            return;
        foreach (var gender in Enum.GetValues<Gender>())
            for (var kind = PlyerClothConfEnum.Hair; kind <= PlyerClothConfEnum.FaceSkin; kind++)
                Expect(clothes[0].At, clothes.Exists(c => c.Row.usable && c.Row.gender == gender && c.Row.kind == kind), $"no usable {kind} for {gender}");
        foreach (var (row, at) in clothes)
            Expect(at, clothes.FindIndex(c => c.Row.id == row.id) == clothes.FindIndex(c => c.At == at), $"{row.id} stands there twice");
    }

    /// <summary>For each hall there is a list of how people face between its waypoints.</summary>
    private void CheckDirections()
    {
        var network = Path.Combine(folder, "..", "..", "templates", "supermarket", "parts", "waypoints.xml");
        var names = File.Exists(network) ? XDocument.Load(network).Descendants("Object").Select(o => (string?)o.Attribute("name")).ToHashSet() : null;
        foreach (var level in Enum.GetValues<MarketLevel>())
            foreach (var (row, at) in Read("marketPathData", $"PathDirections>0>{level}>0>PathDirection", MarketPathDirectionConf.Load))
                Expect(at, names is null || names.Contains(row.from) && names.Contains(row.to), $"there is no way from {row.from} to {row.to}");
    }

    private void CheckLines()
    {
        Lines("bubbleText", 3, line =>
            Enum.TryParse<NpcBubbleType>(line[0], out _) && Enum.TryParse<NpcBubbleKey>(line[1], out _) && line[2].Split('|').Length == 4);
        Lines("pedestrianPathText", 3, line => int.TryParse(line[0], out _) && int.TryParse(line[2], out var odds) && odds is >= 0 and <= 100);
        Lines("QuestDialogText", 2, _ => true);
        Lines("pathInValidateText", 3, line => Walkers.Contains(line[2]));
    }

    private List<Entry<T>> Read<T>(string file, string path) where T : class, new() => Read(file, path, static node => node.Row<T>());

    private List<Entry<T>> Read<T>(string file, string path, Func<XMLNode, T> load)
    {
        var found = new List<Entry<T>>();
        var name = Path.Combine(folder, file + ".xml");
        try
        {
            foreach (var node in new XmlTable(File.ReadAllText(name), name).Records(path))
                try
                {
                    found.Add(new Entry<T>(load(node), node));
                }
                catch (InvalidDataException e)
                {
                    Add(e.Message);
                }
        }
        catch (Exception e) when (e is InvalidDataException or IOException)
        {
            Add(e is IOException ? $"{name}(1): {e.Message}" : e.Message);
        }
        return found;
    }

    /// <summary>Checks a file with fields between colons. Nothing may follow its last line, not even a line break.</summary>
    private void Lines(string file, int fields, Func<string[], bool> isSound)
    {
        var name = Path.Combine(folder, file + ".txt");
        if (!File.Exists(name))
        {
            problems.Add(name, 1, "CB030", "the file is missing");
            return;
        }
        var lines = File.ReadAllText(name).Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var parts = lines[i].TrimEnd('\r').Split(':');
            if (parts.Length != fields || !isSound(parts))
                problems.Add(name, i + 1, "CB030", $"this line needs {fields} sound fields");
        }
    }

    private void Numbered<T>(List<Entry<T>> table, string column, Func<T, int> value, int first, int last)
    {
        if (table.Count > 0 && !table.Select(r => value(r.Row)).SequenceEqual(Enumerable.Range(first, Math.Max(0, last - first + 1))))
            Expect(table[0].At, isSound: false, $"{column} must run from {first} to {last}");
    }

    private void Rising<T>(List<Entry<T>> table, string column, Func<T, int> value, bool mayStay = false)
    {
        for (var i = 1; i < table.Count; i++)
        {
            var (last, next) = (value(table[i - 1].Row), value(table[i].Row));
            Expect(table[i].At, next > last || mayStay && next == last, $"{column} must rise");
        }
    }

    private void Named(XMLNode at, string key) => Expect(at, texts.Contains(key), $"there is no text {key}");

    private void Expect(XMLNode at, bool isSound, string complaint)
    {
        if (!isSound)
            Add($"{at.Place}: {complaint}");
    }

    /// <param name="message">"file(line): text", as tables report their errors.</param>
    private void Add(string message)
    {
        var end = message.IndexOf("): ", StringComparison.Ordinal);
        problems.Add(end < 0 ? message : $"{message[..(end + 2)]} error CB030: {message[(end + 3)..]}");
    }
}
