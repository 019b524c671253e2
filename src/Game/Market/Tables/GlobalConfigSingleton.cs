namespace Shopvane;

/// <summary>Switches and numbers of the whole game, set in the template "GlobalConfig".</summary>
public class GlobalConfigSingleton : Component
{
    /// <summary>The first edition of the app, which only has the old ranking lists.</summary>
    private const string FirstAppId = "com.pd.shopvane";

    private static GlobalConfigSingleton? loaded;

    public string c_shareUrl = "";
    public string c_WXAppid = "";
    public string c_FBAppid = "";

    public float _StarInCustomerRewardIntervalMin = 2f;
    public float _StarInCustomerRewardIntervalMax = 5f;
    public int _StockItemAmount;
    public int _DefaultAuthGoodsCount = 10;
    public int _FistAuthGoodsCount = 20;

    /// <summary>The shelves that are full when a new player opens the market.</summary>
    public int[] FirstStockedShelves = [];

    /// <summary>Whether to ask before gems are spent to speed something up in the market.</summary>
    public bool showSpeedUpConfirm = true;

    /// <summary>Whether scores go to the publisher's lists. Otherwise they go to the game server.</summary>
    public bool useNewRank = true;

    /// <summary>The percentage of customers who have a present.</summary>
    public int npcBubbleShowRate = 25;
    public int npcBubbleShowDelayMin = 2;
    public int npcBubbleShowDelayMax = 8;

    /// <summary>Seconds between two rounds of star visits.</summary>
    public int npcTaskListDelay = 120;

    public bool _CloseAllCustomer;
    public bool _OpenStarFans;
    public bool _StarFansSurround;
    public bool _MarketPathGizmos;
    public Color _MarketPathGizmosColor = Color.Green;
    public float _MarketPathGizmosDis = 0.015f;

    public bool hasCarParks = true;

    /// <summary>Where cars park, in markets below level 5 and in bigger ones.</summary>
    public Vector3[] ParksPosSmall = [];
    public Vector3[] ParksPosLarge = [];
    public Vector3 ParksTipsPosSmall;
    public Vector3 ParksTipsPosLarge;

    public int clientVersion = 10000;

    /// <summary>Seconds until the start asks whether to try again.</summary>
    public int bootTimeConst = 5;

    public static GlobalConfigSingleton config => loaded ??= Assets.Load<GlobalConfigSingleton>("GlobalConfig") ?? new GlobalConfigSingleton();

    public static string shareUrl => config.c_shareUrl;

    public static string WXAppid => config.c_WXAppid;

    public static string FBAppid => config.c_FBAppid;

    public static float StarInCustomerRewardInterval => Rng.Range(config._StarInCustomerRewardIntervalMin, config._StarInCustomerRewardIntervalMax);

    /// <summary>How many goods one order brings.</summary>
    public static int StockItemAmount => config._StockItemAmount + SuperMarketMgr.Instance.SkillAddStockCount;

    public static bool IsHideShelfStock => false;

    public static bool UseNewRank => config.useNewRank && DeviceInfo.Current.AppId != FirstAppId;

    public static int DefaultAuthGoodsCount
    {
        get => config._DefaultAuthGoodsCount;
        set => config._DefaultAuthGoodsCount = value;
    }

    public static int FistAuthGoodsCount
    {
        get => config._FistAuthGoodsCount;
        set => config._FistAuthGoodsCount = value;
    }

    public static bool OpenStarFans => config._OpenStarFans;

    public static bool StarFansSurround => config._StarFansSurround;
}
