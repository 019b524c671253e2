namespace Shopvane;

/// <summary>The builders are at work. Gems finish the whole building at once.</summary>
public class TimeConstructionStage : ConstructionStage
{
    public FastFinish? FastFinish;

    private long startTime;

    public override string saveName => "time";

    /// <summary>How far the work is, from 0 to 1.</summary>
    public float Progress => 1f - Math.Clamp(WQTime.SecondsUntil(EndTime) / Math.Max(1, Duration), 0f, 1f);

    /// <summary>Whether the building is planted. One helper makes planting faster, another one building.</summary>
    private bool IsPlanted => Building.Alive()?.ProtoInstanceName is { } name && MillStage.IsPlant(name);

    private int Usual => Record?.constructionTimeSeconds ?? 0;

    private int Duration => (int)(Usual * (1m - (decimal)(IsPlanted ? JueseDataManager.reclaimReduce : JueseDataManager.constructReduce)));

    public long EndTime => startTime + Duration;

    public override BlobSaveDictionary Save()
    {
        var saved = base.Save();
        saved.Add("startTime", startTime);
        return saved;
    }

    public override void Load(OrderedMap saved)
    {
        base.Load(saved);
        startTime = QXUtil.GetOrDefault(saved, "startTime", startTime);
    }

    public override void Update()
    {
        // While players move things, they want to see the ground.
        if (FastFinish != null)
            FastFinish.HideGuitarPick = WQGameStateManager.Instance?.CurrentState is EditState;
        if (IsActive && WQTime.SecondsUntil(EndTime) <= 0f)
            CompleteStage();
    }

    public override void OnInteract()
    {
        if (IsActive)
            FastFinish.Alive()?.ShowFastFinishPrompt("farm/finish/gems");
    }

    protected override void OnActivated()
    {
        if (startTime <= 0 && Usual > Duration)
            TimeReductionUI.Show(IsPlanted ? JueseEnum.toboDa1 : JueseEnum.toboEr1, Usual, Usual - Duration);
        // After the clock was set back, the start may lie in the future. It then counts as now, so that the building doesn't take longer.
        startTime = startTime <= 0 ? WQTime.CurrentUnix() : Math.Min(startTime, WQTime.CurrentUnix());
        if (FastFinish == null)
            return;
        FastFinish.Setup("FastFinish_Constructing", InventoryHelper.HardCurrency, Record!.constructionAccelerationCashCost, new OrderedMap
        {
            ["itemName"] = Building.Alive()?.Data?.GetItemNameToken(),
        });
        FastFinish.SetupPick(Owner, "hammer", OnInteract);
        FastFinish.SetupReadyPick("hammer", null);
        FastFinish.IsIdle = (out bool isIdle) => isIdle = !IsActive;
        FastFinish.GetTime = (out int duration, out long endTime) => (duration, endTime) = (Duration, EndTime);
        FastFinish.OnFastFinish = (_, _, _) =>
        {
            SkipSubsequentStages = true;
            CompleteStage();
        };
    }
}
