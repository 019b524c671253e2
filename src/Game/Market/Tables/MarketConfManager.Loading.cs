using System.Runtime.CompilerServices;

namespace Shopvane;

public partial class MarketConfManager
{
    private List<MarketShopConf>[] ShopLists =>
    [
        movieShopCategory, barberShopCategory, petShopCategory, hotPotShopCategory,
        toyShopCategory, breakfastShopCategory, cafesShopCategory, cakeShopCategory,
    ];

    /// <summary>Reads all tables, up to the first mistake: what was read before is kept, the rest stays empty. The error names the file and the line.</summary>
    internal void LoadData()
    {
        Read(marketprefabData, "marketPaths>0>marketPath", marketPrefabPath);
        Read(marketGoodsPropertyData, "marketProperties>0>marketProperty", MarketGoodConf.Load, markeGoods.Add);
        Read(marketlevelData, "markeLevels>0>markeLevel", markeLevels);
        Read(marketPriseLevelData, "markePriseLevels>0>markePriseLevel", marketPriseLevels);
        Read(marketshelfLevelData, "MarketShelfLevels>0>MarketShelfLevel", MarketShelfLevelConf.Load, marketShelfLevels.Add);
        Read(marketNpcData, "marketNpcs>0>marketNpc", marketNpcs);

        Read(StoreHouseStockSlotData, "StockSlotDatas>0>StockSlotData", marketStockSlotConfig);
        Read(StoreHouseStorageData, "StorageDatas>0>StorageData", marketStorageConfig);
        marketStorageConfig.Sort((a, b) => a.level.CompareTo(b.level));
        Read(marketDailyRandomMissionReward, "RandomMissionRewards>0>RandomMissionReward", DailyRandomMissionReward.Load, dailyRandomMissionRewards.Add);

        Read(marketStarNpcData, "MarketStartNPCConfig>0>marketStarNpcs>0>marketStarNpc", MarketStarNpcConf.Load, star => marketStarNpcs.Add(star.id, star));
        Read(marketStarNpcData, "MarketStartNPCConfig>0>marketStarTasks>0>marketStarTask", marketStarNpcTasks);
        marketStarNpcTasks.Sort((a, b) => a.index.CompareTo(b.index));
        ReadDirections();

        ReadLines(bubbleText, 3, line =>
            marketNpcBubbleTexts.Add(new MarketNpcBubbleText(XMLNode.ToEnum<NpcBubbleType>(line[0]), XMLNode.ToEnum<NpcBubbleKey>(line[1]), line[2])));
        ReadLines(pedestrianPathText, 3, line =>
            marketPedestrianPathTexts.Add(new MarketPedestrianPathText(XMLNode.ToInt(line[0]), line[1], XMLNode.ToInt(line[2]))));
        ReadLines(QuestDialogText, 2, line => marketQuestBubbleTexts.Add(line[0], line[1]));
        ReadLines(pathInValidateText, 3, line => pathInValidateTexts.Add(new MarketPathInValidate(line[0], line[1], line[2])));

        Read(marketShelfKindData, "MarketShelfKinds>0>MarketShelfKind", marketShelfKindConfs);
        Read(marketShelfSelectText, "MarketShelfSelects>0>MarketShelfSelect", marketShelfSelects);
        Read(marketDecorateText, "MarketDecorates>0>MarketDecorate", marketDecorates);

        Read(Asset_LuckDrawClassification, "LuckDrawClassifications>0>LuckDrawClassification", luckDrawClassificationConfList);
        ReadPrizes(Asset_LuckDrawCategory, luckDrawCategoryConfList);
        ReadPrizes(Asset_LuckDrawCategoryValentineDay, luckDrawCategoryConfList_ValentineDay);
        ReadPrizes(Asset_LuckDrawCategorySummer, luckDrawCategoryConfList_Summer);

        Read(marketContainerText, "MarketContainers>0>MarketContainer", marketContainers);
        Read(marketShopText, "MarketShops>0>MarketShop", marketShops);
        Read(playersText, "PlayerConfs>0>PlayerConf", lstPlayersConf);
        var lists = ShopLists;
        foreach (var shop in marketShops)
            if (shop.category >= 0 && shop.category < lists.Length)
                lists[shop.category].Add(shop);

        Read(YanJiuDianText, "YanJiuDians>0>YanJiuDian", yanJiuDians);
        Read(marketHouseText, "MarketHouses>0>MarketHouse", marketHouses);
        Read<CarConf>(marketCarText, "CarConfs>0>CarConf", car =>
        {
            marketCars.Add(car);
            if (car.level == 1)
                marketCarsStore.Add(car);
        });
        Read(marketParkText, "ParkConfs>0>ParkConf", marketParks);
        Read(Asset_CarportExpand, "CarportExpands>0>CarportExpand", carportExpands);
        Read<UserIcon>(Asset_UserIcons, "UserIcons>0>UserIcon", icon =>
        {
            userIcons.Add(icon);
            if (icon.gender is 0 or 2)
                userIconsBoy.Add(icon);
            if (icon.gender is 1 or 2)
                userIconGirl.Add(icon);
        });
    }

    private static XmlTable Open(TextAsset? file, [CallerArgumentExpression(nameof(file))] string name = "") =>
        file == null ? throw new InvalidDataException($"{name}: the table is missing") : new XmlTable(file.Text, NameOf(file, name));

    private static string NameOf(TextAsset file, string name) => file.AssetPath.Length > 0 ? file.AssetPath : name;

    private static void Read<T>(TextAsset? file, string path, List<T> rows, [CallerArgumentExpression(nameof(file))] string name = "")
        where T : class, new() =>
        Read<T>(file, path, rows.Add, name);

    private static void Read<T>(TextAsset? file, string path, Action<T> add, [CallerArgumentExpression(nameof(file))] string name = "")
        where T : class, new() =>
        Read(file, path, static node => node.Row<T>(), add, name);

    private static void Read<T>(TextAsset? file, string path, Func<XMLNode, T> load, Action<T> add, [CallerArgumentExpression(nameof(file))] string name = "")
    {
        foreach (var node in Open(file, name).Records(path))
        {
            var row = load(node);
            try
            {
                add(row);
            }
            catch (ArgumentException e)
            {
                throw new InvalidDataException($"{node.Place}: {e.Message}", e);
            }
        }
    }

    private void ReadDirections()
    {
        var table = Open(marketPathData);
        foreach (var level in Enum.GetValues<MarketLevel>())
        {
            var rows = table.Select($"PathDirections>0>{level}>0>PathDirection");
            if (rows.Count > 0)
                marketPathDirections.Add(level, rows.ConvertAll(MarketPathDirectionConf.Load));
        }
    }

    /// <summary>Reads the prizes of a lucky draw, but leaves out decorations that don't exist.</summary>
    private void ReadPrizes(TextAsset? file, List<LuckDrawCategoryConf> prizes, [CallerArgumentExpression(nameof(file))] string name = "") =>
        Read<LuckDrawCategoryConf>(file, "LuckDrawCategorys>0>LuckDrawCategory", prize =>
        {
            if (prize.category != CommodityCategory.Decoration || marketDecorates.Exists(d => d.id == prize.commodityID))
                prizes.Add(prize);
        }, name);

    /// <summary>Reads lines with fields between colons. Each line needs all of them, even the last: the file mustn't end with a line break.</summary>
    private static void ReadLines(TextAsset? file, int fields, Action<string[]> add, [CallerArgumentExpression(nameof(file))] string name = "")
    {
        if (file == null)
            throw new InvalidDataException($"{name}: the text is missing");
        var number = 0;
        foreach (var line in file.Text.Split('\n'))
        {
            number++;
            var parts = line.TrimEnd('\r').Split(':');
            if (parts.Length < fields)
                throw new InvalidDataException($"{NameOf(file, name)}({number}): needs {fields} fields, has {parts.Length}");
            try
            {
                add(parts);
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
            {
                throw new InvalidDataException($"{NameOf(file, name)}({number}): {e.Message}", e);
            }
        }
    }
}
