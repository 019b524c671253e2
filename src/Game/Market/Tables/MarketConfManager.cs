namespace Shopvane;

/// <summary>
/// All design tables of the supermarket, read once at the start. Lists keep the order of their files, and lookups answer with the first match.
/// </summary>
[Order(-50)]
public partial class MarketConfManager : Component
{
    public TextAsset? marketprefabData;
    public TextAsset? marketGoodsPropertyData;
    public TextAsset? marketlevelData;
    public TextAsset? marketPriseLevelData;
    public TextAsset? marketshelfLevelData;
    public TextAsset? marketNpcData;
    public TextAsset? StoreHouseStockSlotData;
    public TextAsset? StoreHouseStorageData;
    public TextAsset? marketDailyRandomMissionReward;
    public TextAsset? marketStarNpcData;
    public TextAsset? marketPathData;
    public TextAsset? bubbleText;
    public TextAsset? pedestrianPathText;
    public TextAsset? QuestDialogText;
    public TextAsset? pathInValidateText;
    public TextAsset? marketShelfKindData;
    public TextAsset? marketShelfSelectText;
    public TextAsset? marketDecorateText;
    public TextAsset? Asset_LuckDrawClassification;
    public TextAsset? Asset_LuckDrawCategory;
    public TextAsset? Asset_LuckDrawCategoryValentineDay;
    public TextAsset? Asset_LuckDrawCategorySummer;
    public TextAsset? marketContainerText;
    public TextAsset? marketShopText;
    public TextAsset? playersText;
    public TextAsset? YanJiuDianText;
    public TextAsset? marketHouseText;
    public TextAsset? marketCarText;
    public TextAsset? marketParkText;
    public TextAsset? Asset_CarportExpand;
    public TextAsset? Asset_UserIcons;

    public readonly List<MarketPrefabPathConf> marketPrefabPath = [];
    public readonly List<MarketGoodConf> markeGoods = [];
    public readonly List<MarkeLevelConf> markeLevels = [];
    public readonly List<MarketPriseLevelConf> marketPriseLevels = [];
    public readonly List<MarketShelfLevelConf> marketShelfLevels = [];
    public readonly List<MarketNpcConf> marketNpcs = [];
    public readonly List<StoreHouseManager.StockSlotConfig> marketStockSlotConfig = [];
    public readonly List<StoreHouseManager.StorageConfig> marketStorageConfig = [];
    public readonly List<DailyRandomMissionReward> dailyRandomMissionRewards = [];
    public readonly Dictionary<int, MarketStarNpcConf> marketStarNpcs = [];
    public readonly List<MarketStarNpcTaskConfig> marketStarNpcTasks = [];
    public readonly Dictionary<MarketLevel, List<MarketPathDirectionConf>> marketPathDirections = [];
    public readonly List<MarketNpcBubbleText> marketNpcBubbleTexts = [];
    public readonly List<MarketPedestrianPathText> marketPedestrianPathTexts = [];
    public readonly Dictionary<string, string> marketQuestBubbleTexts = [];
    public readonly List<MarketPathInValidate> pathInValidateTexts = [];
    public readonly List<MarketShelfKindConf> marketShelfKindConfs = [];
    public readonly List<MarketShelfSelectConf> marketShelfSelects = [];
    public readonly List<MarketDecorateConf> marketDecorates = [];
    public readonly List<LuckDrawClassificationConf> luckDrawClassificationConfList = [];
    public readonly List<LuckDrawCategoryConf> luckDrawCategoryConfList = [];
    public readonly List<LuckDrawCategoryConf> luckDrawCategoryConfList_ValentineDay = [];
    public readonly List<LuckDrawCategoryConf> luckDrawCategoryConfList_Summer = [];
    public readonly List<MarketContainerConf> marketContainers = [];
    public readonly List<MarketShopConf> marketShops = [];
    public readonly List<MarketShopConf> movieShopCategory = [];
    public readonly List<MarketShopConf> barberShopCategory = [];
    public readonly List<MarketShopConf> petShopCategory = [];
    public readonly List<MarketShopConf> hotPotShopCategory = [];
    public readonly List<MarketShopConf> toyShopCategory = [];
    public readonly List<MarketShopConf> breakfastShopCategory = [];
    public readonly List<MarketShopConf> cafesShopCategory = [];
    public readonly List<MarketShopConf> cakeShopCategory = [];
    public readonly List<PlayerConf> lstPlayersConf = [];
    public readonly List<MarketYanJiuDianConf> yanJiuDians = [];
    public readonly List<MarketHouseConf> marketHouses = [];
    public readonly List<CarConf> marketCars = [];

    /// <summary>The cars that are for sale.</summary>
    public readonly List<CarConf> marketCarsStore = [];

    public readonly List<ParkConf> marketParks = [];
    public readonly List<CarportExpand> carportExpands = [];
    public readonly List<UserIcon> userIcons = [];
    public readonly List<UserIcon> userIconsBoy = [];
    public readonly List<UserIcon> userIconGirl = [];

    public static MarketConfManager? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Start() => LoadData();
}
