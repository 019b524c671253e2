namespace Shopvane;

/// <summary>The supermarket's fixed numbers, some of which are not in use. Arrays of numbers have one entry for each level of the market.</summary>
public static class MarketConst
{
    public const int smallPrise = 5;
    public const int middlePrise = 10;

    public const float NPC_Speed = 45f;
    public const float NPC_burstRate = 4f;
    public const float NPC_guideRate = 3.5f;
    public const float NPC_normalRate = 1.5f;

    public const float cashierQueueSpacing = 40f;

    /// <summary>Seconds that a video takes off an upgrade or an order.</summary>
    public const int videoUpGradeTime = 600;
    public const int videoRestockTime = 600;
    public const int videoGoodsUpGradeTime = 600;

    public const float NPCBubbleExistTime = 3f;

    public const int pedestrianNumInSmall = 10;
    public const int pedestrianNumInMiddle = 10;
    public const int pedestrianNumInLarge = 10;

    public const int ftueRestockTime = 15;

    /// <summary>How far the market moves aside, so that nothing of it can be seen from the farm.</summary>
    public const float SuperMarketClosePos_X = 10000f;

    public const float ensureTargetBuyIntervalTime = 20f;

    /// <summary>Seconds without a touch until the market shows how to get back to its middle.</summary>
    public const int noOperationTipsTime = 10;

    /// <summary>How many seconds a limited-time offer lasts, and how many pass until the next one.</summary>
    public const int LimitDuration = 21600;
    public const int LimitCd = 7200;

    public const bool MarketShopDebug = false;
    public const bool MarketHouseDebug = false;
    public const bool MarketRobotDebug = false;

    public const int MarketGoodsMaxLevel = 3;

    public const float Robot_Speed = 100f;
    public const float Robot_Anim_Speed = 1f;
    public const float Robot_RateBurst = 2f;
    public const float Robot_RateNormal = 1f;
    public const int AutoRestockTime = 0;
    public const int RobotFreeTime = 10;

    public const int GotoShopRate = 60;
    public const int ShopTimeMin = 5;
    public const int ShopTimeMax = 10;
    public const float EnterShopWaitTime = 0f;
    public const float LeaveShopWaitTime = 0.5f;

    /// <summary>The coins that a visitor spends in a shop, for each of its stars.</summary>
    public const int ShopPayRateMin = 10;
    public const int ShopPayRateMax = 20;

    /// <summary>For how many seconds shops and houses earn without being emptied. The other two limits are not in use.</summary>
    public const int ShopMaxTimeNormal = 7200;
    public const int ShopMaxTimeVip = 28800;
    public const int HouseMaxTimeNormal = 7200;

    public const int ParkMaxLevel = 10;
    public const int CarportCapacityMax = 10;
    public const float SellCarEarn = 0.5f;

    /// <summary>The praise level that opens the car park.</summary>
    public const int ParkUnlockLevel = 8;

    public static readonly int[] arrRubbishNum = [4, 4, 5, 5, 6, 6, 7, 7, 8, 8];

    /// <summary>How many seconds a rush hour lasts.</summary>
    public static readonly int[] arrBurstAheadTime = [30, 37, 44, 50, 57, 64, 70, 77, 84, 90];

    /// <summary>How many seconds it takes after a rush hour until energy can be gained again.</summary>
    public static readonly float[] arrEnergyCdTime = [30f, 37f, 44f, 50f, 57f, 64f, 70f, 77f, 84f, 90f];

    private static readonly int[] arrBurstNeedEnergy = [7, 10, 13, 15, 19, 22, 25, 29, 32, 38];
    private static readonly int[] arrRightWall = [6, 6, 7, 7, 9, 9, 10, 10, 11, 14];

    public static readonly Vector3 cashierQueueDirection = Vector3.Normalize(new Vector3(-230f, -23f, -125f) - new Vector3(-92f, 47f, -50f));

    /// <summary>Clothes for male customers, which are not in use: tops, trousers, hair, an accessory.</summary>
    public static readonly string[] mail_Shangzhuang = Row(2001);
    public static readonly string[] mail_Xiazhuang = Row(2101);
    public static readonly string[] mail_Faxing = ["694", "687", "680", "673", "666", "659", "652", "645", "610", "631", "638", "624", "617", "603"];
    public static readonly string[] mail_Zhuangshi = ["604"];

    /// <summary>Clothes for female customers, which are not in use: tops, trousers, hair, an accessory.</summary>
    public static readonly string[] femail_Shangzhuang = Row(2201);
    public static readonly string[] femail_Xiazhuang = Row(2301);
    public static readonly string[] femail_Faxing = ["894", "887", "880", "873", "866", "859", "852", "845", "810", "831", "838", "824", "817", "803"];
    public static readonly string[] femail_Zhuangshi = ["804"];

    public const float m_CashierTime = 5f;
    private const int m_AddNum = 0;

    private static readonly PerRun<int> FirstCustomers = new(static () => 3);
    private static readonly PerRun<bool> HasParks = new(static () => GlobalConfigSingleton.config.hasCarParks);
    private static int house_AddNum;

    /// <summary>How many customers stand near the door when the market opens.</summary>
    public static int immediatelyGenNpcNum
    {
        get => FirstCustomers.Value;
        set => FirstCustomers.Value = value;
    }

    /// <summary>Whether the game has car parks.</summary>
    public static bool ParkOpen
    {
        get => HasParks.Value;
        set => HasParks.Value = value;
    }

    /// <summary>How many seconds it takes to serve a customer, including the skill for that.</summary>
    public static float CashierTime => m_CashierTime * (1f - MarketSkillManager.RateOf(SkillEffectType.JiezhangShijian) / 100f);

    /// <summary>The energy that starts a rush hour.</summary>
    public static int burstNeedEnergy => ForLevel(arrBurstNeedEnergy);

    /// <summary>How many decoration places hang on the right wall.</summary>
    public static int rightWall => ForLevel(arrRightWall);

    public static int AddNum => m_AddNum;

    /// <summary>How many more customers come because they live nearby.</summary>
    public static int House_AddNum
    {
        get
        {
            if (MarketHousesManager.Instance != null)
                house_AddNum = MarketHousesManager.Instance.GetPopulations();
            return house_AddNum;
        }
    }

    public static bool ParkSysUnlock => SuperMarketMgr.Instance.curPriseLevel >= ParkUnlockLevel;

    private static int ForLevel(int[] table) => table[Math.Clamp((int)SuperMarketMgr.Instance.mMarketLevel, 1, table.Length) - 1];

    private static string[] Row(int first) => [.. Enumerable.Range(first, 14).Select(id => $"{id}")];
}
