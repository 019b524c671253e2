using System.Globalization;

namespace Shopvane;

/// <summary>The menu of a shelf with goods: what is left, a hot sale, and other goods instead.</summary>
public class MarketHotSellItem : Component
{
    public Label desc;
    public Sprite icon;
    public Label labelProgress;
    public Slider progress;

    /// <summary>The buttons. They make way while the hot sale is being called out.</summary>
    public SceneObject unHotsell;
    public SceneObject? remaiTipGo;

    /// <summary>The button that puts more of the same on the shelf, or leads to where it can be ordered.</summary>
    public SceneObject btnFill;

    public Label fillText;

    public SceneObject btnUpgrade;

    public Label shezhiLabel;

    /// <summary>Shown while the hot sale is being called out.</summary>
    public SceneObject jinduGo;
    public Slider weiJindutiao;

    [Runtime] public MarketShelf cur_shelf;

    private MarketShelfGoodData? record;
    private int shownCount = -1;

    public bool IsStarting => jinduGo.Active;

    public void SetUp(MarketShelf shelf, MarketGoodConf conf)
    {
        cur_shelf = shelf;
        record = SuperMarketMgr.GetGoodData2ShelfData(conf.id, shelf.shelfId);
        desc.Text = conf.NameForCureentLanguage();
        icon.SpriteName = conf.IconForCurrentLanguage();
        ShowRest();
        if (shelf.ShelfState() == MarketShelfState.HotSell)
            SetRemai();
    }

    public override void Start() => WQEngineNotifications.UIFrozen += OnUIFrozen;

    public override void Update()
    {
        // The menu also makes way for an open menu of the HUD, as the two would overlap.
        if (cur_shelf.shelfOffer!.cur_goodId != record?.id || Fold.Current != null && !IsStarting)
            Destroy(Owner);
        else
            ShowRest();
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.UIFrozen -= OnUIFrozen;
        if (App.IsQuitting || cur_shelf == null || cur_shelf.ShelfState() != MarketShelfState.HotSell || cur_shelf.cur_HotsellQipao != null)
            return;
        cur_shelf.ShowHotsellQipao();
        cur_shelf.ShowHotsellEffect();
    }

    [Callable]
    public void OnClick() => OnStartHotSell();

    [Callable]
    public void OnFill()
    {
        if (cur_shelf.CanTopUp)
            cur_shelf.TopUp();
        else
            StoreHouseManager.ShowStoreHousePanel(cur_shelf.cur_GoodsConf);
    }

    [Callable]
    public void OnUpgrade()
    {
        cur_shelf.SetUpgrade();
        Destroy(Owner);
    }

    [Callable]
    public void OnSwap()
    {
        cur_shelf.SetRestock();
        if (!IsStarting)
            Destroy(Owner);
    }

    public void OnStartHotSell()
    {
        var offer = cur_shelf.shelfOffer!;
        if (IsStarting)
            MarketShelf.QuietNotice("ZHotting");
        else if (offer.state == MarketShelfState.HotSell)
            MarketShelf.QuietNotice("ZHotted");
        else if (SuperMarketMgr.Instance.shelfDatas.Exists(s => s.state == MarketShelfState.HotSell))
            MarketShelf.QuietNotice("ZHotTwo");
        else if (offer.cur_goodId != -1)
            StartHotSell(offer);
    }

    /// <summary>The look of a shelf that is on hot sale.</summary>
    public void SetRemai()
    {
        jinduGo.Active = false;
        remaiTipGo.Show(false);
        shezhiLabel.Text = GameText.Of("OnHotSale");
    }

    private void StartHotSell(MarketShelfData offer)
    {
        WQEngineNotifications.RaiseDeed(DeedKind.HotSale, which: offer.cur_goodId);
        offer.state = MarketShelfState.HotSell;
        jinduGo.Active = true;
        unHotsell.Active = false;
        StartRoutine(CallOut());
        if (SuperMarket.Instance != null)
            SuperMarket.NotiFyAllBuyerHotSell(cur_shelf);
    }

    private IEnumerator CallOut()
    {
        for (var done = 0f; done < 1f; done += Clock.Delta * (Lessons.IsOnRails() ? 1.2f : 1f))
        {
            weiJindutiao.Value = done;
            yield return null;
        }
        SetRemai();
        MarketNotifications.RaiseMarketShelfHotSell(true);
        MarketShelf.QuietNotice("ZHotStarted", desc.Text);
        Destroy(Owner);
    }

    private void ShowRest()
    {
        // Goods that the farm has sent can't be ordered until the player has their licence.
        btnFill.ShowInGrid(cur_shelf.CanTopUp || cur_shelf.HasRoom && cur_shelf.cur_GoodsConf!.MaySell);
        fillText.Text = GameText.Of(cur_shelf.CanTopUp ? "ui_Restock" : "ui_Order");
        cur_shelf.ShowUpgrade(btnUpgrade);
        if (record is null || record.remainNum == shownCount)
            return;
        shownCount = record.remainNum;
        labelProgress.Text = $"{record.remainNum}/{record.totalNum}";
        progress.Value = record.totalNum > 0 ? record.remainNum / (float)record.totalNum : 0f;
    }

    private void OnUIFrozen(bool frozen)
    {
        if (!frozen)
            Destroy(Owner);
    }
}
