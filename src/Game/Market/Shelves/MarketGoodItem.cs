namespace Shopvane;

/// <summary>
/// The card of one kind of goods. A tap puts them on the shelf, buys their licence, or leads to the storehouse when there are none. What costs something takes
/// a tap on the price: whoever taps the picture only wants to know more.
/// </summary>
public class MarketGoodItem : Component
{
    private const int FreeGoodsOfTutorial = 3001;
    private const int FreeAmountOfTutorial = 20;
    private const float LockedAlpha = 0.55f;

    /// <summary>The button with the price, and a little room for fingers around it.</summary>
    private static readonly Vector3 PriceArea = new(156f, 52f, 0f);

    private static readonly Color Licensed = new(0.16078432f, 0.83137256f, 0f, 1f);
    private static readonly Color Unlicensed = new(0.6627451f, 0.6627451f, 0.6627451f, 1f);

    /// <summary>Raised when a licence has been paid for.</summary>
    public static event Action<MarketGoodConf>? OnAuthorizeEvt;

    public Label desc;
    public Sprite icon;
    public Label? authorize;
    public Label? retockTime;
    public Label? retockNum;
    public Label? sellTotalPrice;

    /// <summary>What a customer pays for one.</summary>
    public Label? sellPrice;

    /// <summary>The praise that the sale of one brings.</summary>
    public Label? lblRewardPrise;

    public Label? retockTotalPrice;

    /// <summary>Shown while the market has too little praise. The children "Label_mul" and "icon" tell how much it needs.</summary>
    public SceneObject jiesuo;

    /// <summary>The price of a licence, in "Label_number" and "Icon_number".</summary>
    public SceneObject shouquan;

    /// <summary>Tells what a licence is, and how many goods come with it.</summary>
    public Label? licenceCount;

    /// <summary>The button to order goods.</summary>
    public SceneObject jinhuo;

    /// <summary>The button to take goods out of the storehouse.</summary>
    public SceneObject? tihuo;
    public SceneObject? hotsellGo;
    public ParticleSystem? lizi;
    public Label? StorageCountText;
    public SceneObject? DeleteEnableBtn;
    public SceneObject? DeleteDisableBtn;

    /// <summary>Shows how many there are in the storehouse. LockItem takes its place while the goods are locked.</summary>
    public SceneObject? StorageItem;
    public SceneObject? LockItem;

    [Runtime] public MarketShelf? shelf;
    [Runtime] public MarketGoodConf cur_conf;
    [Runtime] public MarketShelfGoodData? cur_offer;

    private Vector3? wholeArea;

    protected bool isLock = true;
    protected bool isAuthorize;

    /// <summary>Whether the card offers what lies in the storehouse.</summary>
    protected bool isShowStorage = true;

    protected bool IsFreeInTutorial => cur_conf.id == FreeGoodsOfTutorial;

    private bool HasStock => shelf != null && isShowStorage && StoreHouseManager.IsHaveStorage(cur_conf);

    protected bool MaySell => isAuthorize || !cur_conf.needAuthorize;

    public void SetUp(MarketGoodConf conf, MarketShelfGoodData? offer)
    {
        cur_conf = conf;
        cur_offer = offer;
        isAuthorize = SuperMarketMgr.Instance.isGoodsAuthorize(conf.id);
        isLock = true;
        // The tutorial finds these objects by their names.
        Owner.Name = "Card(Clone)" + conf.icon;
        jinhuo.Name = "btn_JinHuo_" + conf.icon;
        shouquan.Name = "btn_ShouQuan_" + conf.icon;
        if (tihuo != null)
            tihuo.Name = "btn_TiHuo_" + conf.icon;

        if (offer is not null)
        {
            offer.authorize |= isAuthorize;
            offer.totalNum = shelf!.shelfConf!.restockNum;
            offer.sellingPrice = conf.sellPrice;
        }
        var units = shelf != null ? shelf.shelfConf!.restockNum : StoreHouseManager.StockCount;
        desc.Text = conf.NameForCureentLanguage();
        icon.SetSpriteToFit(conf.IconForCurrentLanguage());
        retockTime.Write(MarketTools.ShortTime(MarketSkillManager.StockSeconds(conf)));
        retockNum.Write($"{units}");
        PriceTag.Show(null, retockTotalPrice, InventoryHelper.SoftCurrency, units * conf.restockPrice);
        sellTotalPrice.Write(LocaleFormatter.formatNumber(units * conf.sellPrice));
        sellPrice.Write(LocaleFormatter.formatNumber(conf.sellPrice));
        lblRewardPrise.Write($"{conf.rewardPrise}");
        licenceCount.Write(GameText.Of("licence_brings", GlobalConfigSingleton.FistAuthGoodsCount));
        hotsellGo.Show(shelf != null && shelf.ShelfState() == MarketShelfState.HotSell && shelf.shelfOffer!.cur_goodId == conf.id);
        ShowLicence(HasStock || MaySell);
        ShowButtons();
    }

    public override void Start()
    {
        StoreHouseManager.OnStoreHouseStorageCountChange += OnStorage;
        OnAuthorizeEvt += OnLicence;
    }

    public override void OnDestroy()
    {
        StoreHouseManager.OnStoreHouseStorageCountChange -= OnStorage;
        OnAuthorizeEvt -= OnLicence;
    }

    [Callable]
    public virtual void OnClick()
    {
        if (MarketRestockPanel.Instance != null)
            MarketRestockPanel.Instance.CurClickRestoreGood = this;
        var stock = HasStock;
        if (Lessons.IsOnRails() && IsFreeInTutorial && !cur_offer!.authorize)
        {
            GiveLicenceOfTutorial();
            StoreHouseManager.addToStorage(cur_conf, FreeAmountOfTutorial);
        }
        else if (!stock && cur_offer!.isLock)
            MarketShelf.QuietNotice("GoodsUnLockedLevelNeed", PraiseMarks.Missing(cur_conf.unlockPrise));
        else if (!stock && !cur_offer!.authorize)
            BuyLicence();
        else if (shelf!.Sells(cur_conf) && !shelf.HasRoom)
            MarketShelf.QuietNotice("ZSelling", cur_conf.NameForCureentLanguage());
        else if (shelf.ShelfState() is MarketShelfState.Restock or MarketShelfState.Upgrade)
            MarketShelf.QuietNotice("ZRestocking", shelf.cur_GoodsConf?.NameForCureentLanguage());
        else if (stock)
            shelf.Choose(cur_conf);
        else
        {
            // Players who have been in the storehouse know what it is for.
            if (!MarketGuideManager.IsQuestCompleted("QST_FTUE_StorageHouse_2"))
                SuperMarket.Teach("QST_FTUE_StorageHouse_1");
            StoreHouseManager.ShowStoreHousePanel(cur_conf);
        }
    }

    public void RaiseAuthorize() => OnAuthorizeEvt?.Invoke(cur_conf);

    public void RefreshCount()
    {
        var count = StoreHouseManager.HaveStorageCount(cur_conf);
        var isLocked = shouquan.Active || count <= 0 && isShowStorage && (isLock || !MaySell);
        StorageItem.Show(!isLocked);
        LockItem.Show(isLocked);
        StorageCountText.Write($"{count}");
        DeleteEnableBtn.Show(count > 0);
        DeleteDisableBtn.Show(count < 1);
    }

    /// <summary>Buys the licence, which comes with the first goods. Only large sums of gems need a confirmation, as coins are soon earned back.</summary>
    protected void BuyLicence()
    {
        var (item, price) = cur_conf.LicencePrice;
        if (cur_conf.authorizeByCoin)
            PayLicence(item, price);
        else
            LargeSum.Ask(item, price, () => PayLicence(item, price));
    }

    protected void GiveLicenceOfTutorial()
    {
        MarketShelf.QuietNotice("GoodsUnLocked");
        if (cur_offer is not null)
        {
            cur_offer.authorize = true;
            cur_offer.isLock = false;
        }
        isLock = false;
        OnAuthorize();
    }

    private void PayLicence(string item, int price)
    {
        if (this == null || SuperMarketMgr.Instance.isGoodsAuthorize(cur_conf.id) || !InventoryHelper.Pay(item, price, "GoodsPrise", "GoodsPrise"))
            return;
        SuperMarketMgr.Instance.SaveConsumeLog(ConsumeType.Authorize, price, 1, item);
        GameCenter.SendPageTypeLog(2, "6", $"商品授权：{cur_conf.name},花费{price}{(item == "coin" ? "金币" : "现金")}", "");
        SuperMarketMgr.Instance.GiveLicence(cur_conf.id);
        StoreHouseManager.DeliverBought(cur_conf.id, GlobalConfigSingleton.FistAuthGoodsCount);
        RaiseAuthorize();
        var isForShelf = shelf.Alive() is { IsIdleAndEmpty: true };
        Congratulate(isForShelf);
        if (isForShelf)
            shelf!.Choose(cur_conf);
    }

    /// <summary>Updates the card after the player has got the licence. Quick clicks were meant for the old price, not for an order.</summary>
    private void OnAuthorize()
    {
        Get<Button>()?.Renew();
        isAuthorize = true;
        ShowLicence(has: true);
        ShowButtons();
        if (lizi != null)
            lizi.Play();
    }

    private void ShowButtons()
    {
        var stock = HasStock;
        var isForSale = !stock && !MaySell;
        var isPraiseMissing = isForSale && SuperMarketMgr.Instance.mPrise < cur_conf.unlockPrise;
        if (isPraiseMissing)
            ShowPraise(MarketConfManager.instance!.GetPriseLevel(cur_conf.unlockPrise));
        else
        {
            isLock = false;
            if (cur_offer is not null)
            {
                cur_offer.isLock = false;
                cur_offer.authorize |= MaySell;
            }
            if (isForSale)
            {
                var (item, price) = cur_conf.LicencePrice;
                PriceTag.Show(SpriteIn(shouquan, "Icon_number"), LabelIn(shouquan, "Label_number"), item, price);
            }
        }
        jiesuo.Active = isPraiseMissing;
        // Goods from the player's farm can be sold before they can be ordered.
        var isOutOfReach = isPraiseMissing && !StoreHouseManager.IsHaveStorage(cur_conf);
        icon.gray = isOutOfReach;
        icon.Alpha = isOutOfReach ? LockedAlpha : 1f;
        UIHelper.FindInChildren(jiesuo, "Cover").Show(isOutOfReach);
        UIHelper.FindInChildren(jiesuo, "Lock").Show(isOutOfReach);
        shouquan.Active = isForSale && !isPraiseMissing;
        jinhuo.Active = !isForSale && !stock;
        tihuo.Show(stock);
        TakeTouches(shouquan.Active || jinhuo.Active && !isShowStorage);
        RefreshCount();
    }

    private void TakeTouches(bool onlyOnPrice)
    {
        if (Get<BoxCollider>() is not { } area)
            return;
        wholeArea ??= area.size;
        (area.size, area.center) = onlyOnPrice ? (PriceArea, jinhuo.LocalPosition) : (wholeArea.Value, Vector3.Zero);
    }

    private void ShowPraise(int level)
    {
        if (MarketConfManager.instance!.GetMarketPriseLevelConfByPriseLevel(level) is not { } praise)
            return;
        SpriteIn(jiesuo, "icon").SetSpriteToFit(praise.icon);
        LabelIn(jiesuo, "Label_mul").Write(GameText.Of("ui_LevelNumber", praise.level));
    }

    private void ShowLicence(bool has)
    {
        if (authorize == null)
            return;
        authorize.Text = GameText.Of(has ? "ZAuthorizeText" : "ZUnAuthorizeText");
        authorize.color = has ? Licensed : Unlicensed;
    }

    private void Congratulate(bool isForShelf)
    {
        var name = cur_conf.NameForCureentLanguage();
        MarketHud.Instance?.TellOfLicence(isForShelf
            ? GameText.Of("licence_got", name, StoreHouseManager.StockCount, LocaleFormatter.formatNumber(StoreHouseManager.PriceOf(cur_conf)))
            : GameText.Of("licence_stored", name));
    }

    private void OnLicence(MarketGoodConf goods)
    {
        if (goods.id == cur_conf.id)
            OnAuthorize();
    }

    private void OnStorage(StoreHouseManager.StoreHouseGoods goods, int delta)
    {
        if (goods.GoodsId == cur_conf.id)
            ShowButtons();
    }

    private static Label? LabelIn(SceneObject o, string name) => UIHelper.FindInChildren(o, name)?.Get<Label>();

    private static Sprite? SpriteIn(SceneObject o, string name) => UIHelper.FindInChildren(o, name)?.Get<Sprite>();
}
