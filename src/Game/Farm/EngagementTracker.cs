namespace Shopvane;

/// <summary>How much the player does on the farm in a day, smoothed over two weeks, for the rules of the design data.</summary>
public sealed partial class EngagementTracker : SavedComponent
{
    private const float SampleSeconds = 10f;

    public static EngagementTracker? Instance { get; private set; }

    public ExponentialPeriodicAverage MillActionsPerDay { get; } = new(strictlyIncrementing: true);

    public ExponentialPeriodicAverage XpGainedPerDay { get; } = new(strictlyIncrementing: true);

    /// <summary>How many goods lie in barn and silo.</summary>
    public ExponentialPeriodicAverage ItemsInStoragePerDay { get; } = new(strictlyIncrementing: false);

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        MillStage.ObjectWaitStarted += OnStarted;
        MillStage.ObjectCollected += OnStarted;
        MillStage.OnObjectWaitFastFinish += OnFastFinish;
        MillStage.ObjectWaitComplete += OnComplete;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        StartRoutine(SampleStorage());
    }

    public override void OnDestroy()
    {
        MillStage.ObjectWaitStarted -= OnStarted;
        MillStage.ObjectCollected -= OnStarted;
        MillStage.OnObjectWaitFastFinish -= OnFastFinish;
        MillStage.ObjectWaitComplete -= OnComplete;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
    }

    protected override void Exchange(SavedFields fields)
    {
        MillActionsPerDay.Exchange(fields.Part("mad"));
        XpGainedPerDay.Exchange(fields.Part("xpd"));
        ItemsInStoragePerDay.Exchange(fields.Part("isd"));
    }

    private void OnStarted(MillStage stage, string itemId) => MillActionsPerDay.Increment(1f);

    private void OnFastFinish(string currency, int amount, string itemId, int remainingSeconds) => MillActionsPerDay.Increment(1f);

    private void OnComplete(IProtoHarvestable? harvestable) => MillActionsPerDay.Increment(1f);

    private void OnResourceChanged(string inventory, string item, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventory == "currency" && item == "xp")
            XpGainedPerDay.Increment(delta);
    }

    private IEnumerator SampleStorage()
    {
        while (true)
        {
            if (FarmStorageManager.Instance != null)
                ItemsInStoragePerDay.Set(
                    FarmStorageManager.GetTotalItemsCount(FarmStorageType.Barn) + FarmStorageManager.GetTotalItemsCount(FarmStorageType.Silo));
            yield return Wait.Seconds(SampleSeconds);
        }
    }
}
