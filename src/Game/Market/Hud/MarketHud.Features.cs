namespace Shopvane;

/// <summary>The buttons that lead to the market's other screens. What is still to come says so.</summary>
public partial class MarketHud
{
    /// <summary>The class on the root of a feature's dialog, and the picture that stands for it while it is still to come.</summary>
    private static readonly Dictionary<MarketFeature, (string Dialog, string Picture)> Features = new()
    {
        [MarketFeature.Stars] = (nameof(MarketStarNpcPanel), "notice"),
        [MarketFeature.BiggerMarket] = (nameof(UpgradeMarket), "notice"),
        [MarketFeature.Skills] = (nameof(MarketSkillPanel), "skill-checkout"),
        [MarketFeature.Decoration] = ("MarketDecoratePanel", "decorate"),
        [MarketFeature.Buildings] = (nameof(MarketJzUpGradePanel), "bricks"),
        [MarketFeature.GoodsFactory] = ("MarketGoodsUpGradePanel", "jam-jar"),
        [MarketFeature.Welfare] = ("WelfareDialog", "welfare"),
        [MarketFeature.DailyWork] = ("EverydayWorkDialog", "sign-in"),
        [MarketFeature.DailyWheel] = ("SocialDailyBonusDialog", "lucky-wheel"),
        [MarketFeature.LuckyDraw] = ("TotalLuckDrawDialog", "lucky-ticket"),
        [MarketFeature.Ranking] = (nameof(RanklistPanel), "ranking"),
        [MarketFeature.Friends] = (nameof(FriendSystemPanel), "visit"),
        [MarketFeature.Cars] = (nameof(MarketCarsPanel), "parking"),
        [MarketFeature.Robot] = (nameof(RobotPayUI), "robot-card"),
        [MarketFeature.MonthGift] = (nameof(MarketGiftPanel), "month-card"),
    };

    public int BuildPriceUnloclLevel = 4;
    public int StarNpcPriceUnlockLevel = 3;
    public int SkillUnlockLevel = 5;
    public int DecorateUnlockLevel = 6;
    public int JzUnlockLevel = 7;
    public int FactoryUnlockLevel = 7;
    public int RobotUnlockLevel = 4;

    /// <summary>Whether the game has a dialog for the feature.</summary>
    public static bool Has(MarketFeature feature) => feature == MarketFeature.None || (feature != MarketFeature.Cars || MarketConst.ParkOpen) && WQUIManager.Instance?.FindDialogWith(Features[feature].Dialog) != null;

    /// <summary>The praise level that opens a feature; 0 for what is always open.</summary>
    public int UnlockLevelOf(MarketFeature feature) => feature switch
    {
        MarketFeature.Stars => StarNpcPriceUnlockLevel,
        MarketFeature.BiggerMarket => BuildPriceUnloclLevel,
        MarketFeature.Skills => SkillUnlockLevel,
        MarketFeature.Decoration => DecorateUnlockLevel,
        MarketFeature.Buildings => JzUnlockLevel,
        MarketFeature.GoodsFactory => FactoryUnlockLevel,
        MarketFeature.Robot => RobotUnlockLevel,
        MarketFeature.Cars => MarketConst.ParkUnlockLevel,
        MarketFeature.MonthGift => LevelOfOffers,
        _ => 0,
    };

    [Callable]
    public void OnStarNpcClick() => PressAndShow(MarketFeature.Stars);

    [Callable]
    public void OnSkill() => PressAndShow(MarketFeature.Skills);

    [Callable]
    public void OpenDecorateDialog() => PressAndShow(MarketFeature.Decoration);

    [Callable]
    public void OnJz() => PressAndShow(MarketFeature.Buildings);

    [Callable]
    public void OnFactory() => PressAndShow(MarketFeature.GoodsFactory);

    [Callable]
    public void OnRobot() => PressAndShow(MarketFeature.Robot);

    [Callable]
    public void OnEverydayWork() => PressAndShow(MarketFeature.DailyWork);

    [Callable]
    public void OnLuckDraw() => PressAndShow(MarketFeature.LuckyDraw);

    [Callable]
    public void OpenWelfareDialog() => PressAndShow(MarketFeature.Welfare);

    [Callable]
    public void OnPaimingClick()
    {
        if (PressAndShow(MarketFeature.Ranking))
            GameCenter.SendPageTypeLog(2, "0", "排行榜ui", "点排行榜按钮");
    }

    [Callable]
    public void OnShopCoinButtonClick() => OpenStorePanel("coin");

    [Callable]
    public void OnShopKeyButtonClick() => OpenStorePanel("key");

    [Callable]
    public void OnWheel() => Show(MarketFeature.DailyWheel);

    [Callable]
    public void OnMonthCard()
    {
        if (Press(MarketFeature.MonthGift))
            MarketGiftManager.OpenMarketGift(MarketGiftType.Xianjin);
    }

    [Callable]
    public void OpenCarDialog() => PressAndShow(MarketFeature.Cars);

    [Callable]
    public void OpendFriendDialog() => Show(MarketFeature.Friends);

    /// <summary>For who was led here: opens a feature, or says when it opens.</summary>
    public void Lead(MarketFeature feature)
    {
        clickCDTime = 0f;
        if (feature == MarketFeature.BiggerMarket)
            OnBuid();
        else
            PressAndShow(feature);
    }

    /// <summary>What shops or houses can become.</summary>
    public static void OpenJzPanel(MarketJzCategory category) => Show(MarketFeature.Buildings)?.Get<MarketJzUpGradePanel>()?.SetUp(category);

    /// <summary>Leads to more coins or gems. Until the shop opens, films bring what it will sell.</summary>
    public static void OfferMore(string item)
    {
        if (WQUIManager.Instance?.OpenShopDialog() == null && !OfferFilm(item, GameText.Of(FreeText(item))))
            OpensLater.Tell("Shop", "1f6cd-fe0f");
    }

    private void OpenStorePanel(string item)
    {
        if (Press())
            OfferMore(item);
    }

    private bool PressAndShow(MarketFeature feature) => Press(feature) && Show(feature) is not null;

    private static SceneObject? Show(MarketFeature feature)
    {
        MarketGuideManager.Excuse(feature);
        var ui = WQUIManager.Instance;
        var (dialog, picture) = Features[feature];
        if (ui?.FindDialogWith(dialog) is not { } template)
        {
            OpensLater.Tell(feature.ToString(), picture);
            return null;
        }
        return ui.OpenDialog(template);
    }
}
