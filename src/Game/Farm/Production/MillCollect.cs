namespace Shopvane;

/// <summary>A building that gathers one kind of goods by itself, up to a limit, and gives them at a tap.</summary>
public class MillCollect : WQTouchBehavior, IUserBlobCallbacks2, IClosesDown
{
    private const string TimeKey = "lct";

    /// <summary>Whether a building that was just placed begins with the goods of one period.</summary>
    public bool FastFinishWhenBuilt = true;

    /// <summary>Whether a building that isn't in the save begins with all that it can hold.</summary>
    public bool FastFinishWhenInitialized = true;

    public bool justBuilt;

    private FastFinish? _harvestFastFinish;
    private string? _harvestItem;
    private int _harvestTime, _itemGrowthRate, _maxItems, _fastFinishCompletionCost;

    /// <summary>When the goods were collected last, in Unix seconds.</summary>
    private long _lastCollectionTime;

    private bool loadedFromBlob;

    /// <summary>When the building can hold no more, in Unix seconds.</summary>
    public long FullAt => _lastCollectionTime + (long)_harvestTime * ((_maxItems + _itemGrowthRate - 1) / Math.Max(1, _itemGrowthRate));

    private string ProtoId => Get<WQDataScript>()?.ProtoInstanceName ?? "";

    public override void Start() => initHarvestTimer();

    public override void Update()
    {
        if (_harvestFastFinish != null)
            _harvestFastFinish.HideGuitarPick = !canCollect();
    }

    public override bool OnTap()
    {
        if (WQGameManager.VisitMode)
            return false;
        CollectOrAsk();
        return true;
    }

    public bool canCollect() => !string.IsNullOrEmpty(_harvestItem) && WQTime.CurrentUnix() >= _lastCollectionTime + _harvestTime;

    /// <summary>Gives the goods of all whole periods, if there is room. What a begun one has brought is lost.</summary>
    public void Collect() => Collect(VaultOverflowMode.Abort);

    public void CloseDown() => Collect(VaultOverflowMode.Ignore);

    /// <summary>Drops the goods. False when there is no room for all of them.</summary>
    public bool dropDoober(int amount, VaultOverflowMode withoutRoom)
    {
        var batch = new DooberBatch { AmountPerDoober = 2, UIOffset = 64f, OverflowMode = withoutRoom, Doobers = { [_harvestItem!] = amount } };
        return batch.MakeDooberAttempt(Owner.Position, "MillCollect:" + ProtoId) == DooberBatch.Result.Success;
    }

    /// <summary>Acts as if exactly one period were over.</summary>
    public void fastFinish() => _lastCollectionTime = WQTime.CurrentUnix() - _harvestTime;

    public void fastCollect(int remainingSeconds, int totalSeconds, int finishCost)
    {
        fastFinish();
        Collect();
    }

    public void showFastFinishDialog()
    {
        if (_harvestFastFinish == null)
            return;
        _harvestFastFinish.Setup("FastFinish_Harvesting", InventoryHelper.HardCurrency, _fastFinishCompletionCost, null);
        _harvestFastFinish.OnFastFinish = fastCollect;
        _harvestFastFinish.ShowFastFinishPrompt("farm/finish/gems");
    }

    public BlobSaveDictionary GetBlobDataToSave() => new() { { TimeKey, _lastCollectionTime } };

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        loadedFromBlob = true;
        // If the clock was set back since, the period begins anew.
        _lastCollectionTime = Math.Min(QXUtil.GetOrDefault(membersAndValues, TimeKey, 0L), WQTime.CurrentUnix());
    }

    private void Collect(VaultOverflowMode withoutRoom)
    {
        if (!canCollect())
            return;
        var periods = (WQTime.CurrentUnix() - _lastCollectionTime) / _harvestTime;
        var amount = (int)Math.Min(_itemGrowthRate * periods, _maxItems);
        if (dropDoober(amount, withoutRoom))
            _lastCollectionTime = WQTime.CurrentUnix();
        WQGameManager.RequestSaveUserBlob();
    }

    private void CollectOrAsk()
    {
        if (canCollect())
            Collect();
        else
            showFastFinishDialog();
    }

    private void initHarvestTimer()
    {
        if (Get<WQDataScript>()?.Data is not IProtoHarvestable record)
            return;
        _harvestItem = record.lootItem;
        // A period without a length would give goods without end.
        _harvestTime = Math.Max(1, record.growthTimeSeconds);
        (_maxItems, _itemGrowthRate, _fastFinishCompletionCost) = (record.itemCap, record.harvestGrowthRate, record.fastFinishCost);
        if (!FastFinishWhenInitialized && !loadedFromBlob)
            _lastCollectionTime = WQTime.CurrentUnix();
        if (!string.IsNullOrEmpty(_harvestItem))
            ShowBubble(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(_harvestItem)?.icon ?? "");
        if (justBuilt && FastFinishWhenBuilt)
            fastFinish();
        justBuilt = false;
    }

    private void ShowBubble(string icon)
    {
        _harvestFastFinish = FastFinish.Over(Owner, icon, CollectOrAsk);
        _harvestFastFinish.IsIdle = (out bool isIdle) => isIdle = WQGameManager.VisitMode;
        _harvestFastFinish.GetTime = (out int duration, out long endTime) => (duration, endTime) = (_harvestTime, _lastCollectionTime + _harvestTime);
    }
}
