namespace Shopvane;

/// <summary>The buttons that lead to the market's other screens. What is still to come says so.</summary>
public partial class MarketHud
{
    private const int MonthCardGift = 6;
    private const int MonthCardPlace = 49;

    public int BuildPriceUnloclLevel = 4;
    public int StarNpcPriceUnlockLevel = 3;
    public int SkillUnlockLevel = 5;
    public int DecorateUnlockLevel = 6;
    public int JzUnlockLevel = 7;
    public int FactoryUnlockLevel = 7;

    /// <summary>Whether the game has a dialog for the feature.</summary>
    public static bool Has(MarketFeature feature) => feature == MarketFeature.None || WQUIManager.Instance?.FindDialogWith(DialogOf(feature)) != null;

    /// <summary>The praise level that opens a feature; 0 for what is always open.</summary>
    public int UnlockLevelOf(MarketFeature feature) => feature switch
    {
        MarketFeature.Stars => StarNpcPriceUnlockLevel,
        MarketFeature.BiggerMarket => BuildPriceUnloclLevel,
        MarketFeature.Skills => SkillUnlockLevel,
        MarketFeature.Decoration => DecorateUnlockLevel,
        MarketFeature.Buildings => JzUnlockLevel,
        MarketFeature.GoodsFactory => FactoryUnlockLevel,
        _ => 0,
    };

    [Callable]
    public void OnStarNpcClick() => PressAndShow(MarketFeature.Stars);

    [Callable]
    public void OnSkill() => PressAndShow(MarketFeature.Skills);

    [Callable]
    public void OpenDecorateDialog() => PressAndShow(MarketFeature.Decoration);

    [Callable]
    public void OnJz() => PressAndShow(MarketFeature.Buildings, makesRoom: true);

    [Callable]
    public void OnFactory() => PressAndShow(MarketFeature.GoodsFactory, makesRoom: true);

    [Callable]
    public void OnEverydayWork() => PressAndShow(MarketFeature.DailyWork, makesRoom: true);

    [Callable]
    public void OnLuckDraw() => PressAndShow(MarketFeature.LuckyDraw, makesRoom: true);

    [Callable]
    public void OpenWelfareDialog() => PressAndShow(MarketFeature.Welfare);

    [Callable]
    public void OnPaimingClick()
    {
        if (PressAndShow(MarketFeature.Ranking))
            GameCenter.SendPageTypeLog(2, "0", "排行榜ui", "点排行榜按钮");
    }

    [Callable]
    public void OnShopCoinButtonClick() => OpenStorePanel();

    [Callable]
    public void OnShopKeyButtonClick() => OpenStorePanel();

    [Callable]
    public void OnWheel() => Show(MarketFeature.DailyWheel);

    [Callable]
    public void OnMonthCard() => IAPManager_New.OpenGiftDialog(MonthCardGift, MonthCardPlace);

    [Callable]
    public void OnChangeRole() => Show(MarketFeature.Role, makesRoom: true);

    [Callable]
    public void OpenCarDialog() => Show(MarketFeature.Cars);

    [Callable]
    public void OpendFriendDialog() => Show(MarketFeature.Friends, makesRoom: true);

    private void OpenStorePanel()
    {
        if (Press() && StorePanel.Instance == null && WQUIManager.Instance?.OpenShopDialog() == null)
            OpensLater.Tell("Shop", "1f6cd-fe0f");
    }

    private bool PressAndShow(MarketFeature feature, bool makesRoom = false) => Press(feature) && Show(feature, makesRoom) is not null;

    /// <param name="makesRoom">The HUD leaves; the dialog brings it back when it closes.</param>
    private static SceneObject? Show(MarketFeature feature, bool makesRoom = false)
    {
        var ui = WQUIManager.Instance;
        if (ui?.FindDialogWith(DialogOf(feature)) is not { } template)
        {
            OpensLater.Tell(feature.ToString(), PictureOf(feature));
            return null;
        }
        if (makesRoom)
            MarketHudTween.RaiseTween(HUDTweenType.disperse);
        return ui.OpenDialog(template);
    }

    /// <summary>Shown while the feature is still to come.</summary>
    private static string PictureOf(MarketFeature feature) => feature switch
    {
        MarketFeature.Skills => "skill-checkout",
        MarketFeature.Decoration => "decorate",
        MarketFeature.Buildings => "bricks",
        MarketFeature.GoodsFactory => "jam-jar",
        MarketFeature.Welfare => "welfare",
        MarketFeature.DailyWork => "sign-in",
        MarketFeature.LuckyDraw => "lucky-ticket",
        MarketFeature.DailyWheel => "lucky-wheel",
        MarketFeature.Ranking => "ranking",
        MarketFeature.Friends => "visit",
        MarketFeature.Cars => "parking",
        MarketFeature.Role => "crown",
        _ => "notice",
    };

    /// <summary>The class on the root of the feature's dialog.</summary>
    private static string DialogOf(MarketFeature feature) => feature switch
    {
        MarketFeature.Stars => nameof(MarketStarNpcPanel),
        MarketFeature.BiggerMarket => nameof(UpgradeMarket),
        MarketFeature.Skills => "MarketSkillPanel",
        MarketFeature.Decoration => "MarketDecoratePanel",
        MarketFeature.Buildings => "MarketJzUpGradePanel",
        MarketFeature.GoodsFactory => "MarketGoodsUpGradePanel",
        MarketFeature.Welfare => nameof(WelfareDialog),
        MarketFeature.DailyWork => "EverydayWorkDialog",
        MarketFeature.DailyWheel => "SocialDailyBonusDialog",
        MarketFeature.LuckyDraw => "TotalLuckDrawDialog",
        MarketFeature.Ranking => "RanklistPanel",
        MarketFeature.Friends => "FriendSystemPanel",
        MarketFeature.Cars => "MarketCarsPanel",
        MarketFeature.Role => "CharacterPanel",
        _ => "",
    };
}
