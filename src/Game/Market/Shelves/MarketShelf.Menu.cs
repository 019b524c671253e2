namespace Shopvane;

public partial class MarketShelf
{
    private const float PopSeconds = 0.22f, LookSeconds = 0.5f;

    /// <summary>The open menu of the empty shelf.</summary>
    [Runtime] public SceneObject? cur_ShanxinghuojiaUI;

    /// <summary>The window that shows an upgrade or a restock.</summary>
    [Runtime] public SceneObject? cur_pickWindowSpeedSeed;

    /// <summary>The open menu of the full shelf.</summary>
    [Runtime] public SceneObject? cur_Hotsell;

    /// <summary>The <see cref="ShelfSign"/> over a shelf that is empty, or nearly so.</summary>
    public SceneObject? shangxintip;
    private bool shangxinTipActive, canPutUpMore;
    private double nextLook;

    /// <summary>Shows that the shelf is being upgraded.</summary>
    public SceneObject? works;

    /// <summary>Whether the menu of one of the shelves is open.</summary>
    public static bool IsMenuOpen =>
        MarketHud.Instance.Alive()?.InSupermarket == true && SuperMarket.Instance.Alive()?.shelfList.Exists(static shelf => shelf.HasMenu) == true;

    private bool HasMenu => cur_ShanxinghuojiaUI != null || cur_Hotsell != null && cur_Hotsell.Get<MarketHotSellItem>() is { IsStarting: false };

    /// <summary>Whether the player is busy with this shelf, so that nobody else may change it.</summary>
    public bool IsInHand => HasMenu || MarketUpgradepanel.Instance.Alive()?.cur_shelf == this || MarketRestockPanel.Instance.Alive()?.shelf == this;

    [Callable]
    public void OnClick() => OnClickShelf(Owner);

    public void OnClickShelf(SceneObject go)
    {
        MarketNotifications.RaiseClickNewOperation();
        OnTap();
        if (MarketHud.isVisitMode || shelfOffer is null)
            return;
        switch (shelfOffer.state)
        {
            case MarketShelfState.NONE or MarketShelfState.RestockEnd:
                OpenMenu();
                break;
            case MarketShelfState.HotSell when cur_Hotsell == null && cur_GoodsOffer is { remainNum: > 0 }:
            case MarketShelfState.OnSell when cur_GoodsOffer is { remainNum: > 0 }:
                OpenHotSellItem();
                break;
            case MarketShelfState.Restock:
                QuietNotice("ZRestockWait");
                break;
            case MarketShelfState.Upgrade:
                QuietNotice("ZUpgradeWait");
                break;
        }
    }

    public bool OnTap()
    {
        if (cur_pickWindowSpeedSeed != null)
            cur_pickWindowSpeedSeed.Get<MarketSpeedUpgrade>()?.ShowProgress();
        TapReaction();
        return true;
    }

    public override void Update()
    {
        works.Show(shelfOffer is { state: MarketShelfState.Upgrade });
        if (shangxintip == null)
            return;
        if (Clock.RealTime >= nextLook)
        {
            nextLook = Clock.RealTime + LookSeconds;
            canPutUpMore = IsNearlyBare && !HasMenu && GoodsToPutUp is not null;
        }
        var due = (canPutUpMore || shelfOffer is { state: MarketShelfState.NONE }) && !MarketHud.isVisitMode && !Lessons.IsOnRails();
        if (due == shangxinTipActive)
            return;
        shangxinTipActive = due;
        if (due)
        {
            shangxintip.Active = true;
            MarketTools.TweenIn(shangxintip, Vector3.One, PopSeconds);
        }
        else
            Tween.Scale(shangxintip, new Vector3(0.01f, 0.01f, 1f), PopSeconds).Then(() => shangxintip.Active = shangxinTipActive);
    }

    /// <summary>Opens the window with the goods that can be put on this shelf.</summary>
    public void SetRestock()
    {
        if (MarketHud.OpenGoodPanel() is { } panel)
            panel.shelf = this;
    }

    public void ShowRestockProgress()
    {
        Destroy(cur_pickWindowSpeedSeed);
        cur_pickWindowSpeedSeed = null;
        if (shanXingPos == null || MarketHud.AddPickWindow2Shelf(shanXingPos) is not { } window)
            return;
        cur_pickWindowSpeedSeed = window;
        var progress = window.Get<MarketSpeedUpgrade>()!;
        if (Lessons.IsOnRails())
            progress.button.Name = ShelfState() == MarketShelfState.Upgrade ? "btn-action-Upgrade" : "btn-action-Restock";
        if (ShelfState() == MarketShelfState.Restock)
            progress.speedUpCallback = ShowGoodIconOneByOne;
        progress.Setup(this);
        WQDialog.TweenIn(window);
    }

    /// <summary>Closes the menu that stands open over a shelf; false when there is none.</summary>
    public static bool CloseMenu()
    {
        if (!IsMenuOpen)
            return false;
        MarketNotifications.RaiseClickNewOperation();
        return true;
    }

    public void CloseOldOperation()
    {
        DestroyNow(cur_ShanxinghuojiaUI);
        if (cur_pickWindowSpeedSeed != null && cur_pickWindowSpeedSeed.Get<MarketSpeedUpgrade>() is { candeDestroy: true })
            DestroyNow(cur_pickWindowSpeedSeed);
        // A hot sale that is just being called out isn't interrupted.
        if (cur_Hotsell != null && cur_Hotsell.Get<MarketHotSellItem>() is { IsStarting: false })
            DestroyNow(cur_Hotsell);
    }

    public void SetShelfPickWindow(bool show)
    {
        if (cur_pickWindowSpeedSeed == null || WQUIManager.Instance == null)
            return;
        if (show)
            WQDialog.TweenIn(cur_pickWindowSpeedSeed);
        else
            WQDialog.TweenOut(cur_pickWindowSpeedSeed);
    }

    /// <summary>Closes the shelf's menu when the player taps anything outside it. A lesson still needs it after a look at the settings.</summary>
    private void CloseMenuBeside(SceneObject tapped)
    {
        if (HasMenu && !Lessons.IsFTUEActive() && !tapped.IsPartOf(cur_ShanxinghuojiaUI) && !tapped.IsPartOf(cur_Hotsell))
            CloseOldOperation();
    }

    private void OpenMenu()
    {
        if (shanXingPos == null || MarketHud.AddShanxing2Shelf(shanXingPos) is not { } menu)
            return;
        cur_ShanxinghuojiaUI = menu;
        MarketTools.PopUp(menu);
        var buttons = menu.Get<MarketShelfOpreration>()!;
        buttons.hotSell = SetHotSell;
        buttons.restock = SetRestock;
        buttons.upgrade = SetUpgrade;
        ShowUpgrade(buttons.btnUpgrade);
    }

    private void PlayRestockEffect()
    {
        ShowRestockProgress();
        if (cur_pickWindowSpeedSeed == null)
        {
            ShowGoods();
            return;
        }
        var window = cur_pickWindowSpeedSeed.Get<MarketSpeedUpgrade>()!;
        window.speedUpCallback = ShowGoodIconOneByOne;
        window.ShowUpgradeProgressEffect();
    }

    /// <summary>Lets the shelf give a little when it is touched or filled.</summary>
    private void TapReaction()
    {
        if (goodsView == null)
            return;
        var o = goodsView.Owner;
        o.LocalScale = new Vector3(1.04f, 0.95f, 1f);
        Tween.Scale(o, Vector3.One, 0.35f).With(Ease.OutBack);
    }
}
