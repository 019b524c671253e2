namespace Shopvane;

/// <summary>The card of one kind of goods in the factory.</summary>
public class MarketGoodsUpGradeItem : Component
{
    private const float ToastSeconds = 1.5f;

    public GoodsUpgradeInfo info;
    public Label lblName;

    /// <summary>The selling price. While the player has too little praise for an upgrade, the praise level that it needs is shown instead.</summary>
    public SceneObject objCurSellPrice, PriseObj;

    public Sprite priceIcon;
    public Label PriseiconNum;

    /// <summary>Only one of these is shown at a time.</summary>
    public SceneObject upGrade, BtnUnlock, upGrading, Maxlevel;

    public Slider sliderUpGrade;
    public Label lblProgress, FastUpgradeCost;

    private MarketGoodConf goods;
    private MarketGoodsUpGradeData goodsUpGradeData;
    private long shownSeconds;

    private bool IsRunning => goodsUpGradeData.IsRunning;

    private long SecondsLeft => goodsUpGradeData.upGradeEndTime - WQTime.CurrentUnix();

    public void SetUp(MarketGoodConf shown)
    {
        goods = shown;
        goodsUpGradeData = SuperMarketMgr.AddGoodsUpGradeData(goods.id);
        if (!MarketGuideManager.IsFactoryComplete())
        {
            goods.level = 1;
            goodsUpGradeData.Resert();
        }
        upGrade.Name = "BtnUpGrade_" + goods.id;
        updateMsg();
    }

    public override void Awake()
    {
        MarketNotifications.GoodsUpGrade += OnChange;
        MarketGoodItem.OnAuthorizeEvt += OnChange;
    }

    public override void OnDestroy()
    {
        MarketNotifications.GoodsUpGrade -= OnChange;
        MarketGoodItem.OnAuthorizeEvt -= OnChange;
    }

    public override void Update()
    {
        if (goodsUpGradeData.IsDone)
            SuperMarketMgr.FinishGoodsUpgrades();
        else if (IsRunning)
            ShowProgress();
    }

    [Callable]
    public void OnUpGrade()
    {
        if (IsRunning)
            return;
        if (goods.IsBest)
            Toast("VReachedMaxlV");
        else if (Lessons.IsOnRails())
            Begin();
        else if (!goods.IsPraised)
            MarketTools.Notice("VPraiseNotEnough", ToastSeconds);
        else if (!goods.MaySell)
        {
            // The storehouse sells the licence.
            MarketTools.Notice("ZUnAuthorizeText", ToastSeconds);
            StoreHouseManager.ShowStoreHousePanel(goods);
        }
        else
            WQUIManager.Instance!.OpenCustomDialog<MarketGoodsUpGradeDetails>()!.SetUp(goods, Begin);
    }

    [Callable]
    public void OnFastFinish()
    {
        var data = goodsUpGradeData;
        GemPurchase.Offer(
            WQFastFinish.GetFastFinishCost(SecondsLeft), "speedup", $"{goods.id}", "GoodsUpgrade", () => data is { IsRunning: true, IsDone: false },
            () => data.upGradeEndTime = WQTime.CurrentUnix());
    }

    private void OnChange(MarketGoodConf changed)
    {
        if (changed == goods)
            updateMsg();
    }

    private void Begin()
    {
        goodsUpGradeData.upGradeState = 1;
        goodsUpGradeData.upGradeEndTime = WQTime.CurrentUnix() + goods.upgradeTime;
        updateMsg();
    }

    private void updateMsg()
    {
        lblName.Text = goods.NameForCureentLanguage();
        info.Show(goods, goods.level);
        if (MarketConfManager.instance!.GetMarketPriseLevelConfByPriseLevel(goods.NeededPraise) is { } praise)
        {
            priceIcon.SetSpriteToFit(praise.icon);
            PriseiconNum.Text = GameText.Of("ui_LevelNumber", praise.level);
        }
        upGrading.Active = IsRunning;
        objCurSellPrice.Active = !IsRunning && goods.IsPraised;
        PriseObj.Active = !IsRunning && !goods.IsPraised;
        var isOpen = goods.IsPraised && goods.MaySell;
        BtnUnlock.Active = !IsRunning && !goods.IsBest && !isOpen;
        upGrade.Active = !IsRunning && !goods.IsBest && isOpen;
        Maxlevel.Active = !IsRunning && goods.IsBest;
        shownSeconds = -1;
    }

    private void ShowProgress()
    {
        var seconds = SecondsLeft;
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        sliderUpGrade.Value = 1f - seconds / (float)goods.upgradeTime;
        lblProgress.Text = MarketTools.ShortTime((int)seconds);
        FastUpgradeCost.Text = $"{WQFastFinish.GetFastFinishCost(seconds)}";
    }

    private void Toast(string key) => MarketTools.ShowMarketToaster(GameText.Of(key, lblName.Text), ToastSeconds);
}
