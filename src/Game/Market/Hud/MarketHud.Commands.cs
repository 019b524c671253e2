namespace Shopvane;

public partial class MarketHud
{
    private const float ClickCDTimeInterval = 1.5f;

    /// <summary>How long the screen stays white between two halls.</summary>
    private const float WhiteSeconds = 0.2f;

    /// <summary>How long nothing covers a new hall, so that the player sees what was bought.</summary>
    private const float HallSeconds = 4f;

    /// <summary>Takes all touches while the market shows the player something.</summary>
    public SceneObject? MaskObj;

    private float clickCDTime;

    /// <summary>Whether all touches are blocked, because the player is being taken somewhere in the market.</summary>
    public static bool IsMasked => Instance is { MaskObj.ActiveInHierarchy: true };

    [Callable]
    public void OnBuid() => Lead("Build");

    /// <summary>Opens the window that tells what the next size of the market costs and brings.</summary>
    public void ShowUpgrade()
    {
        // Only the player's own market can grow.
        if (isVisitMode)
            return;
        if (SuperMarket.Instance?.marketLevel == MarketLevel.Market_LV_10)
        {
            if (InfoToaster.Instance == null)
                MarketTools.Notice("VMarketMaxLevel");
        }
        else if (WQUIManager.Instance?.OpenCustomDialog<UpgradeMarket>() is { } dialog)
        {
            dialog.onConfirm = UpgradeToNext;
        }
    }

    [Callable]
    public void OnHall() => cur_Market.Alive()?.Bg.Alive()?.GoHome();

    /// <summary>Goes home from a visit, or from the player's market to the farm.</summary>
    [Callable]
    public void OnBack()
    {
        // While the player decorates, time stands still and this button may still be sliding away.
        if (CloudTransition.flag || SuperMarket.Instance.Alive()?.curDecorateMode == DecorateMode.Decorate)
            return;
        CloudTransition.Travel(isVisitMode ? LeaveVisit : GoToFarm);
    }

    [Callable]
    public void OnNameClick()
    {
        if (!isVisitMode && Press())
            WQUIManager.Instance?.OpenCustomDialog<RoleInfoEditor>();
    }

    [Callable]
    public void OnStoreHouse()
    {
        if (!Press())
            return;
        if (MarketGuideManager.GetQuest("QST_FTUE_StorageHouse_1", out _))
            SuperMarket.Teach("QST_FTUE_StorageHouse_2");
        StoreHouseManager.ShowStoreHousePanel(null);
    }

    /// <summary>Whether a press counts. For a short time after each press, all buttons ignore further ones.</summary>
    public bool Press()
    {
        if (clickCDTime > 0f)
            return false;
        clickCDTime = ClickCDTimeInterval;
        return true;
    }

    /// <summary>Called once the upgrade is paid: closes this hall and opens the next size.</summary>
    public void UpgradeToNext()
    {
        if (cur_Market.Alive() is not { } old || old.Get<WQDialog>() is not { } dialog)
            return;
        var wasFurnished = SuperMarketMgr.Instance.DecorateTypeBackStorage(DecorateType.Baijian);
        SuperMarket.SettleAccounts(neadCallback: true);
        CameraFade.StartAlphaFade(Color.White, isFadeIn: true, 0.8f, WhiteSeconds);
        var target = old.marketLevel + 1;
        var wasReady = SuperMarketMgr.Instance.mEnergy >= MarketConst.burstNeedEnergy;
        dialog.CloseDelegate = () =>
        {
            GameCenter.SendPageTypeLog(2, "11", $"超市等级：{(int)target}级", "");
            old.StopRoutines();
            MarketDecorationSetting.GrowWithHall(old.marketLevel, target);
            OpenSuperMarket(target);
            FirstLook.Begin(HallSeconds);
            StartRoutine(TidyUp());
            MarketStarNpcManager.Instance?.ComeAgain();
            // A rush hour goes on in the new hall. Energy that was saved for one is kept, and if it was enough before, it still is.
            if (wasReady)
                SuperMarketMgr.Instance.mEnergy = MarketConst.burstNeedEnergy;
            MarketNotifications.RaisePopularityChange(SuperMarketMgr.Instance.mEnergy);
            ShowEnergyCd(0f);
            if (wasFurnished)
                MarketTools.Notice("VFurnitureStored", ToastSeconds);
            // Only now does the model hold the new level.
            WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        };
        WQUIManager.CloseDialog(dialog.Owner);
        if (Firework_Effect != null)
            Firework_Effect.Play();
    }

    private void ShowMask(bool mask) => MaskObj.Show(mask);

    /// <summary>Waits until the screen is white, because freeing memory stops the picture for a moment.</summary>
    private static IEnumerator TidyUp()
    {
        yield return Wait.Frames(2);
        App.FreeMemory();
    }
}
