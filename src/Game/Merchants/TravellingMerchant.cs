namespace Shopvane;

/// <summary>A merchant with a place on the farm, who comes and goes by himself.</summary>
public abstract class TravellingMerchant : WQTouchBehavior
{
    /// <summary>Shown over the merchant's empty place.</summary>
    public AwaySign? awaySign;

    protected string _merchantId = "";
    protected ProtoMerchant? _merchantData;

    protected static MerchantManager Merchants => MerchantManager.Instance!;

    /// <summary>Whether everything on the farm is loaded that the merchant may ask for.</summary>
    protected bool IsLoaded { get; private set; }

    public override void Awake()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete += HandleWorldLoaded;
        if (!WQGameManager.VisitMode)
            NotificationManager.Leaving += AskForReminders;
    }

    public override void Start()
    {
        _merchantId = Get<WQDataScript>()?.ProtoInstanceName ?? "";
        _merchantData = Merchants.GetMerchant(_merchantId);
        ShowPlace(isAtOnce: true);
    }

    public override void OnDestroy()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= HandleWorldLoaded;
        NotificationManager.Leaving -= AskForReminders;
    }

    public string GetId() => _merchantId;

    protected virtual void OnWorldLoaded() { }

    /// <param name="isAtOnce">Whether the merchant comes or goes at once, without being seen on the way.</param>
    protected abstract void ShowPlace(bool isAtOnce);

    protected abstract void AskForReminders(NotificationManager reminders);

    private void HandleWorldLoaded()
    {
        WQEntityChunkManager.LoadAddedEntitiesComplete -= HandleWorldLoaded;
        IsLoaded = true;
        OnWorldLoaded();
        ShowPlace(isAtOnce: true);
    }
}
