namespace Shopvane;

/// <summary>The bubble over the workshop, collecting what is done, and ending a job at once.</summary>
public partial class WorkshopCollect
{
    private FastFinish? _fastFinish;
    private CraftingJob? pricedJob;

    /// <summary>The price for finishing the running job, in gems.</summary>
    public int PriceToFinish
    {
        get
        {
            PriceRunningJob();
            return _fastFinish.Alive()?.GetFastFinishCost() ?? 0;
        }
    }

    /// <summary>Shows or hides the bubble. The workshop needs none while its dialog is open.</summary>
    public void ShowBubble(bool isShown)
    {
        if (_fastFinish != null)
            _fastFinish.HideGuitarPick = !isShown;
    }

    public void Setup(string id)
    {
        _workshopId = id;
        _fastFinish = Owner.GetOrAdd<FastFinish>();
        _fastFinish.HideGuitarPick = WQGameManager.VisitMode;
        _fastFinish.SetupPick(Owner, "KettleBellCraftable_02_Icon", PickTapHandler);
        _fastFinish.SetUniqueID(id, "");
        _fastFinish.IsIdle = IsIdle;
        _fastFinish.GetTime = GetTime;
        _fastFinish.StartPick = StartPick;
        _fastFinish.OnFastFinish = OnPayToRush;
        if (!Instances.Value.Contains(this))
            Instances.Value.Add(this);
    }

    /// <summary>Ends the running job for gems. The queue's button calls it.</summary>
    public void FinishNow()
    {
        PreFastFinish();
        _fastFinish.Alive()?.PayToFinish();
    }

    /// <summary>Asks a player who was led here for another item whether to finish the running job for gems.</summary>
    /// <param name="callback">Runs in any case.</param>
    public void PopGenericFastFinishDialog(Action? callback)
    {
        if (CraftingManager.Instance?.GetJobByName(_workshopId) is not { } job || _fastFinish == null)
        {
            callback?.Invoke();
            return;
        }
        var price = PriceToFinish;
        var body = VLoc.T2(
            "Dialogs", "FinishNow_Body", "itemName", ItemManager.Instance?.GetItem(job.RewardName)?.GetItemTitle() ?? "",
            "amount", price, "currency", VLoc.TK("App", "Crown", "", price));
        WQGenericDialog.Open("", body, VLoc.T("Dialogs", "FinishNow_Button"), () =>
        {
            callback?.Invoke();
            // The question may have been open for a while.
            if (this != null && CraftingManager.Instance?.GetJobByName(_workshopId) == job && job.State == CraftingState.Working)
                FinishNow();
        }, callback);
    }

    /// <summary>Clears the queue and hands out what is in the workshop.</summary>
    public void CloseDown()
    {
        CraftingManager.Instance?.CloseDown(_workshopId, Unfinished, PickupPlace());
        _waitingJobQueue.Clear();
    }

    private void PreFastFinish()
    {
        if (CraftingManager.Instance?.GetJobByName(_workshopId) is not { } job || _fastFinish == null)
            return;
        var item = ItemManager.Instance?.GetItem(job.RewardName);
        _fastFinish.Setup("FastFinish_ReadyCount", InventoryHelper.HardCurrency, item?.creationAccelerationCashCost ?? 0, new OrderedMap
        {
            ["count"] = job.RewardCount,
            ["itemName"] = item?.GetItemNameToken(job.RewardCount),
        });
    }

    /// <summary>Looks up the price once for each job, as an item may have one of its own. So what is shown is what is charged.</summary>
    private void PriceRunningJob()
    {
        var job = CraftingManager.Instance?.GetJobByName(_workshopId);
        if (job == pricedJob || _fastFinish == null)
            return;
        pricedJob = job;
        _fastFinish.Setup(InventoryHelper.HardCurrency, ItemManager.Instance?.GetItem(job?.RewardName)?.creationAccelerationCashCost ?? 0);
    }

    private void IsIdle(out bool isIdle) => isIdle = GetState() == CraftingState.Idle;

    private void GetTime(out int duration, out long endTime)
    {
        duration = CraftingManager.Instance?.GetJobDurationSeconds(_workshopId) ?? 0;
        endTime = CraftingManager.Instance?.GetJobFinishSeconds(_workshopId) ?? 0;
    }

    private void PickTapHandler() => OnWorkshopTapped();

    private void StartPick()
    {
        var crafting = CraftingManager.Instance;
        var reward = crafting?.PeekFirstCompletedJob(_workshopId)?.RewardName ?? crafting?.GetJobReward(_workshopId);
        if (_fastFinish == null || ItemManager.Instance?.GetItem(reward) is not { } item)
            return;
        var icon = CraftingIconOverride.Length > 0 ? CraftingIconOverride : item.icon ?? "";
        _fastFinish.SetupPick(Owner, icon, PickTapHandler);
        _fastFinish.SetupReadyPick(icon, null);
        if (_fastFinish.Pick is not { } pick || pick == null)
            return;
        pick.SetItemIcon(icon);
        pick.ReadyIconName = icon;
    }

    private Vector3 PickupPlace()
    {
        var icon = _fastFinish.Alive()?.Pick.Alive()?.Icon;
        return icon != null ? icon.Owner.Position : UIHelper.WorldToUIPoint(Owner.Position);
    }

    private void FinishCraft()
    {
        var place = PickupPlace();
        if (CraftingManager.Instance?.Finish(_workshopId, place) is not { } job)
            return;
        var index = 0;
        foreach (var (item, amount) in job.dooberBatch.DroppedDoobers ?? [])
        {
            var text = VLoc.T2("App", "doober_positive", "count", LocaleFormatter.formatNumber(amount), "thing", VLoc.TK("Item", item + "_name", "", amount));
            WQFlyOffTextManager.Instance?.SpawnText(text ?? "", place + new Vector3(0f, -28f * index++ * UIRoot.Unit, 0f), 2.5f, Color.White);
        }
        PlayCollectEffect();
        StartPick();
    }

    private void OnPayToRush(int remainingSeconds, int totalSeconds, int finishCost)
    {
        if (CraftingManager.Instance?.PerformFastFinish(_workshopId, PickupPlace(), finishCost) == true)
            PlayCollectEffect();
    }

    private void PlayCollectEffect() =>
        WQParticleEffectManager.Instance?.Play(Owner, WorkshopManager.Instance?.CollectParticleEffectPrefab, Vector3.Zero);
}
