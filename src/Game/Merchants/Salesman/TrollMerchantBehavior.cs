namespace Shopvane;

/// <summary>
/// The travelling salesman at his bridge. He wishes for something, waits for it some hours, pays, and wanders off for a while.
/// A wish that was granted stays until its reward is taken.
/// </summary>
public partial class TrollMerchantBehavior : TravellingMerchant, IUserBlobCallbacks2
{
    public const string MERCHANT_STATE_LOCKED = "locked", MERCHANT_STATE_READY = "ready", MERCHANT_STATE_ACTIVE = "active",
        MERCHANT_STATE_UNCOLLECTED = "uncollected", MERCHANT_STATE_AWAY = "away";

    private const string HasInteracted = "TrollMerchant_HasInteracted";

    private static TrollMerchantBehavior? _instance;

    /// <summary>Plays the clips in which he walks in and out.</summary>
    public Animation? walk;

    public string comesClip = "", goesClip = "";

    /// <summary>The signs over his head: one for a wish, and one for a reward to fetch.</summary>
    public SceneObject? wishSign, rewardSign;

    private string _merchantState = MERCHANT_STATE_LOCKED;
    private long _merchantActiveTimestamp, _merchantWaitTimestamp;
    private ProtoTrollMerchantOrder? _order;
    private bool isHere;

    /// <summary>Whether the player has all that he wishes for.</summary>
    public static bool CanTrade => _instance.Alive() is { IsOver: false, _order: { state: "active" } order }
        && MillStage.GetRemainingItems(order.cost ?? [], InventoryHelper.Currency!) == 0;

    private int WaitSeconds => _merchantData?.waitSeconds ?? 0;

    private bool IsOver => _order is not { state: "active" or "completed" } order || order.state == "active" && WQTime.CurrentUnix() > order.endtime;

    /// <summary>For rules: whether he is at his bridge. It is true before the farm is loaded, and 0 while he is locked.</summary>
    public static object IsTrollMerchantOpen() =>
        _instance == null ? true : _instance._merchantState == MERCHANT_STATE_LOCKED ? 0 : _instance._merchantState != MERCHANT_STATE_AWAY;

    public override void Awake()
    {
        base.Awake();
        MerchantManager.OnTrollMerchantOrderStarted += OrderStartedCallback;
        if (!WQGameManager.VisitMode)
            _instance = this;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        MerchantManager.OnTrollMerchantOrderStarted -= OrderStartedCallback;
    }

    public override void Update()
    {
        if (!IsLoaded || WQGameManager.VisitMode)
            return;
        var now = WQTime.CurrentUnix();
        switch (_merchantState)
        {
            case MERCHANT_STATE_LOCKED when WQLevelManager.CurLevel >= _merchantData?.levelUnlock:
                SetMerchantState(MERCHANT_STATE_READY);
                break;
            case MERCHANT_STATE_ACTIVE when IsOver:
                SetMerchantAwayOrReady();
                break;
            case MERCHANT_STATE_UNCOLLECTED when _order is not { state: "completed" }:
                SetMerchantState(MERCHANT_STATE_AWAY);
                break;
            case MERCHANT_STATE_AWAY:
                // If the clock was set back, he stays away no longer than a whole absence.
                _merchantWaitTimestamp = Math.Min(_merchantWaitTimestamp, now);
                if (now - _merchantWaitTimestamp > WaitSeconds)
                    SetMerchantState(MERCHANT_STATE_READY);
                break;
        }
    }

    public BlobSaveDictionary? GetBlobDataToSave() => SavedFields.Write(Exchange);

    public void RestoreFromBlobData(OrderedMap membersAndValues) => Exchange(new SavedFields(membersAndValues));

    protected override void OnWorldLoaded()
    {
        _order = Merchants.GetActiveTrollOrder(_merchantId, createNewIfNeeded: false);
        if (_merchantState != MERCHANT_STATE_LOCKED && _order is { state: "completed" })
            _merchantState = MERCHANT_STATE_UNCOLLECTED;
    }

    protected override void AskForReminders(NotificationManager reminders)
    {
        if (_merchantData is not { } merchant)
            return;
        if (_merchantState == MERCHANT_STATE_ACTIVE)
        {
            var missing = MillStage.GetRemainingItems(_order?.cost ?? [], InventoryHelper.Currency!);
            MerchantManager.AddMerchantDepartingLocalNotification(merchant, _merchantActiveTimestamp, missing, _order?.cost);
        }
        else if (_merchantState == MERCHANT_STATE_AWAY)
            MerchantManager.AddMerchantReturnedLocalNotification(merchant, _merchantWaitTimestamp, 0);
        else
            MerchantManager.RemoveMerchantLocalNotifications(merchant);
    }

    protected override void ShowPlace(bool isAtOnce)
    {
        var comes = _merchantState is not (MERCHANT_STATE_LOCKED or MERCHANT_STATE_AWAY);
        wishSign.Show(_merchantState is MERCHANT_STATE_READY or MERCHANT_STATE_ACTIVE);
        rewardSign.Show(_merchantState == MERCHANT_STATE_UNCOLLECTED);
        awaySign.Alive()?.Show(_merchantState == MERCHANT_STATE_AWAY, () => _merchantWaitTimestamp + WaitSeconds);
        if (isHere == comes && !isAtOnce)
            return;
        isHere = comes;
        MerchantArrival.Play(walk, comes ? comesClip : goesClip, comes ? "NickEntering" : "NickExiting", isAtOnce);
    }

    private void Exchange(SavedFields fields)
    {
        _merchantState = fields.Value("state", _merchantState, _merchantState);
        _merchantActiveTimestamp = fields.Value("activetimestamp", _merchantActiveTimestamp, _merchantActiveTimestamp);
        _merchantWaitTimestamp = fields.Value("waittimestamp", _merchantWaitTimestamp, _merchantWaitTimestamp);
    }

    private void SetMerchantState(string state)
    {
        var now = WQTime.CurrentUnix();
        if (state == MERCHANT_STATE_ACTIVE)
            _merchantActiveTimestamp = now;
        else if (state == MERCHANT_STATE_AWAY)
            _merchantWaitTimestamp = now;
        else if (state == MERCHANT_STATE_READY && _merchantState != state)
            GameSounds.PlayOnFarm("sndTrollHappyIdle");
        _merchantState = state;
        WQGameManager.RequestSaveUserBlob();
        ShowPlace(isAtOnce: false);
    }

    /// <summary>Ends the order. His time away counts from its end, which may be so long ago that he is back already.</summary>
    private void SetMerchantAwayOrReady()
    {
        var end = _order?.endtime ?? WQTime.CurrentUnix();
        if (_order is { state: "active" })
            Merchants.SetTrollOrderState(_merchantId, "expired");
        _order = null;
        if (WQTime.CurrentUnix() >= end + WaitSeconds)
        {
            SetMerchantState(MERCHANT_STATE_READY);
            return;
        }
        SetMerchantState(MERCHANT_STATE_AWAY);
        _merchantWaitTimestamp = Math.Min(_merchantWaitTimestamp, end);
    }

    private void OrderStartedCallback(string merchantId)
    {
        if (merchantId != _merchantId || WQGameManager.VisitMode)
            return;
        _order = Merchants.GetActiveTrollOrder(_merchantId, createNewIfNeeded: false);
        SetMerchantState(MERCHANT_STATE_ACTIVE);
    }
}
