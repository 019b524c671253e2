namespace Shopvane;

/// <summary>A wait that ends by itself, or at once for a speed seed or gems.</summary>
public class ObjectWaitStage : ObjectStage
{
    private const string StartKey = "startTime";

    private FastFinish? fastFinishComponent;

    /// <summary>When the wait began, in Unix seconds.</summary>
    private long _startTime;

    public static event MillStage.ObjectWaitCompleteHandler? ObjectWaitComplete;

    public static event Action<ObjectWaitStage, string>? ObjectWaitStarted;

    /// <summary>Raised when the player looks at what finishing at once would cost.</summary>
    public static event MillStage.ObjectWaitViewFastFinishHandler? ObjectWaitViewFastFinish;

    public static event MillStage.ObjectWaitFastFinishHandler? OnObjectWaitFastFinish;

    public override string saveName => "Wait";

    /// <summary>Seconds in place of the record's; 0 for none.</summary>
    [Runtime] public int WaitTimeOverride { get; set; }

    private int WaitTime => WaitTimeOverride != 0 ? WaitTimeOverride : (ProtoData as IProtoWaitStage)?.waitTime ?? 0;

    public long End => _startTime + WaitTime;

    private IProtoHarvestable? Harvest => ProtoData as IProtoHarvestable;

    public override bool OnTap()
    {
        if (fastFinishComponent.Alive() is not { } waiting)
            return true;
        ObjectWaitViewFastFinish?.Invoke(ProtoId, Math.Max(0, (int)WQTime.SecondsUntil(End)));
        waiting.OnFastFinish = OnRush;
        waiting.Setup("FastFinish_SpeedSeed", InventoryHelper.HardCurrency, 0, MillStage.HarvestTokens(Harvest));
        waiting.ShowFastFinishPrompt("farm/finish/speed-seed");
        return true;
    }

    public override BlobSaveDictionary Save(out string key)
    {
        var data = base.Save(out key);
        data.Add(StartKey, _startTime);
        return data;
    }

    /// <summary>If the clock was set back since, the wait begins anew.</summary>
    public override void Load(OrderedMap data)
    {
        base.Load(data);
        _startTime = Math.Min(QXUtil.GetOrDefault(GetData(data), StartKey, _startTime), WQTime.CurrentUnix());
    }

    protected override void OnActivated()
    {
        // Listeners may shorten the wait.
        ObjectWaitStarted?.Invoke(this, ProtoId);
        _startTime = WQTime.CurrentUnix();
        var icon = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(Harvest?.lootItem ?? "")?.icon ?? "";
        fastFinishComponent = FastFinish.Over(Owner, icon, () => OnTap());
        fastFinishComponent.IsIdle = (out bool isIdle) => isIdle = !IsActive;
        fastFinishComponent.GetTime = (out int duration, out long endTime) => (duration, endTime) = (WaitTime, End);
    }

    protected override void ActiveUpdate()
    {
        if (WQTime.SecondsUntil(End) <= 0f)
            Finish();
    }

    private void OnRush(int remainingSeconds, int totalSeconds, int finishCost)
    {
        OnObjectWaitFastFinish?.Invoke(InventoryHelper.HardCurrency, finishCost, ProtoId, (int)(End - WQTime.CurrentUnix()));
        Finish();
    }

    private void Finish()
    {
        ObjectWaitComplete?.Invoke(Harvest);
        CompleteStage();
    }
}
