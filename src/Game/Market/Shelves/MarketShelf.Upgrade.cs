namespace Shopvane;

public partial class MarketShelf
{
    private const int TopLevel = 10;
    private const string UpgradeQuest = "QST_FTUE_SuperMarket_06";

    private MarketShelfLevelConf? NextLevel => MarketConfManager.instance!.GetMarketShelfLevelConf(shelfId, shelfOffer!.level + 1);

    /// <summary>Whether the next level can be built now. Goods on the shelf are no obstacle: they go to the storehouse meanwhile.</summary>
    public bool CanUpgrade => CanBeginUpgrade && (int)shelfOffer!.level < TopLevel && NextLevel is not null && Delay is null;

    /// <summary>What the next level has to wait for; null when this hall is big enough for it.</summary>
    public Delay? Delay => DelayOf(shelfOffer!.level + 1);

    private bool CanBeginUpgrade => shelfOffer is { state: MarketShelfState.NONE or MarketShelfState.RestockEnd or MarketShelfState.OnSell };

    /// <summary>What the next level costs.</summary>
    public Currency.Item UpgradeCost
    {
        get
        {
            var parts = (shelfConf?.upgradeCostItem ?? "").Split('|');
            return parts.Length >= 2 ? new Currency.Item(parts[0] + "," + parts[1]) : new Currency.Item("coin,1000");
        }
    }

    /// <summary>Offers the next level, when there is one and the market is big enough for it.</summary>
    public void SetUpgrade()
    {
        var next = NextLevel;
        if ((int)shelfOffer!.level >= TopLevel || next is null)
        {
            MarketTools.Notice("ZShelfLevelMaxTips");
            return;
        }
        if (Delay is not null)
        {
            MarketTools.Notice("ZShelfLevelMaxTips_2");
            return;
        }
        SuperMarket.Teach(UpgradeQuest);
        if (MarketHud.OpenUpradePanel() is not { } panel)
            return;
        panel.Init(this);
        panel.onCancle = panel.Close;
        panel.onOk = () => PayUpgrade(panel);
    }

    /// <summary>What a level has to wait for: it may need a bigger hall. Null when it doesn't.</summary>
    public Delay? DelayOf(MarketShelfLevel level) =>
        MarketConfManager.instance!.GetMarketShelfLevelConf(shelfId, level) is { } wanted && (int)SuperMarketMgr.Instance.marketLevel < wanted.marketLevel
            ? new Delay(GameText.Of("ZShelfLevelMaxTips_2"), VLoc.T2("Dialogs", "Delay_BiggerHall", "level", wanted.marketLevel) ?? "") : null;

    /// <summary>Updates a menu's upgrade button: grey with what is missing while the hall is too small, hidden when there is nothing to upgrade.</summary>
    public void ShowUpgrade(SceneObject button)
    {
        button.ShowInGrid(CanBeginUpgrade && (int)shelfOffer!.level < TopLevel && NextLevel is not null);
        var delay = Delay;
        button.Paint(delay is null ? "green" : "grey");
        button.GetInChildren<Label>().Write(delay?.Until ?? GameText.Of("ui_Upgrade"));
    }

    public static void TryUpgrade(Action callback) => callback();

    /// <summary>Completes an upgrade: the shelf gets its new level, and the goods that were on it come back.</summary>
    public void Upgrade()
    {
        if (ShelfState() != MarketShelfState.Upgrade)
            return;
        shelfOffer!.upgradeEndTime = 0;
        shelfOffer.level++;
        shelfOffer.state = MarketShelfState.NONE;
        shelfConf = MarketConfManager.instance!.GetMarketShelfLevelConf(shelfOffer.id, shelfOffer.level);
        UpdateGoodsDataByLevelUp();
        RefreshShelfState();
        LayAgain();
        ShowGoods();
        MarketNotifications.RaiseMarketShelveLevelUp((MarketShelfType)Kind, shelfOffer.level);
    }

    public void RefreshShelfState() => levelIcon.Write($"{(int)shelfOffer!.level}");

    /// <summary>Shows the window over a shelf that is being restocked or upgraded.</summary>
    public void RefreshUpgradeOrRestokTime()
    {
        if (ShelfState() == MarketShelfState.Upgrade)
            shelfOffer!.upgradeEndTime = WQTime.EndOfWait(shelfOffer.upgradeEndTime, shelfConf!.upgradeTime);
        if (ShelfState() is MarketShelfState.Restock or MarketShelfState.Upgrade)
            ShowRestockProgress();
    }

    private void LayAgain()
    {
        if (Lessons.IsOnRails() || cur_GoodsConf is not { } goods || cur_GoodsOffer is not { } record || !StoreHouseManager.IsHaveStorage(goods))
            return;
        // As the goods leave the storehouse, the other signs must not think that this shelf waits for their order.
        shelfOffer!.state = MarketShelfState.Restock;
        record.remainNum = StoreHouseManager.removeFromStorage(goods, record.totalNum);
        (shelfOffer.state, shelfOffer.cur_goodId) = (MarketShelfState.OnSell, goods.id);
    }

    private void PayUpgrade(MarketUpgradepanel panel)
    {
        // The window takes a moment to close, and a second tap must not pay again.
        if (!CanBeginUpgrade)
            return;
        if (Lessons.IsOnRails())
        {
            StartUpgrade(panel);
            return;
        }
        var cost = UpgradeCost;
        if (!InventoryHelper.Pay(cost.key, cost.amount, "ShelfUpgrade"))
        {
            panel.Close();
            return;
        }
        StartUpgrade(panel);
        SuperMarketMgr.Instance.SaveConsumeLog(ConsumeType.Upgrade, cost.amount, 1, cost.key);
        GameCenter.SendPageTypeLog(2, "17", $"货架升级花费{cost.amount}{(cost.key == "coin" ? "金币" : "现金")}", "");
    }

    private void StartUpgrade(MarketUpgradepanel panel)
    {
        // Presents may have filled the storehouse beyond its room, and no upgrade should have to wait for that.
        if (ShelfState() == MarketShelfState.OnSell)
            TakeGoodsBack();
        WaitNoLonger();
        shelfOffer!.state = MarketShelfState.Upgrade;
        shelfOffer.upgradeEndTime = WQTime.CurrentUnix() + shelfConf!.upgradeTime;
        WQEngineNotifications.RaiseDeed(DeedKind.ShelfUpgraded);
        Destroy(cur_ShanxinghuojiaUI);
        ShowRestockProgress();
        WQEngineNotifications.RaiseSound("sndUpgradeStart");
        panel.Close();
    }
}
