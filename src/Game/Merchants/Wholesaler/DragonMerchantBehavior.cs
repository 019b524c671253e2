namespace Shopvane;

/// <summary>
/// The wholesaler's place. He drives in, stays for some hours with his orders, and drives on. A complete set brings a stamp; how much
/// he asks for next time depends on how often the player managed it.
/// </summary>
public partial class DragonMerchantBehavior : TravellingMerchant, IUserBlobCallbacks2
{
    private const string GrantedStamps = "EEE_granted_stamps", Consecutive = "consecutiveDragonMerchantOrdersCurrent";

    private const string Locked = "locked", Active = "active", Away = "wait";

    public Animation? PlaneAnimationComponent;
    public string landingAnimName = "", takeoffAnimName = "", landingSoundName = "", takeoffSoundName = "";

    /// <summary>Shown while the wholesaler is there.</summary>
    public SceneObject? hereSign;

    /// <summary>The goods from the full crates, on his wagon.</summary>
    public HandedGoods? load;

    private static DragonMerchantBehavior? _instance;

    private string _merchantState = Locked;
    private long _merchantTimestamp;
    private bool _isActive = true, _pendingRewardCollect, viewedOrder, skipped, extended;

    private int WaitSeconds => GameHelper.GetDurationOrOverride(_merchantData?.waitSeconds ?? 0);

    private int ActiveSeconds => GameHelper.GetDurationOrOverride(_merchantData?.activeSeconds ?? 0);

    private static int ExtensionSeconds => WQProtoDatabase.GetSetting("E3dExtensionDuration");

    private List<ProtoMerchantOffer>? Crates => Merchants.GetDragonOffers(_merchantId);

    /// <summary>What is missing for a crate; null while he is away.</summary>
    public Delay? Delay => _merchantState == Active ? Crates?.Missing() : null;

    private bool IsComplete =>
        Merchants.MerchantOffers.GetValueOrDefault(_merchantId) is { Count: > 0 } crates && crates.TrueForAll(static crate => crate.state == "complete");

    /// <summary>For rules: whether he is there. It is true before the farm is loaded, and 0 while he is locked.</summary>
    public static object IsDragonMerchantOpen() => _instance == null ? true : _instance._merchantState == Locked ? 0 : _instance._merchantState != Away;

    public override void Awake()
    {
        base.Awake();
        DragonMerchantDialog.OnDragonMerchantOrderComplete += SingleOrderCompleteCallback;
        if (!WQGameManager.VisitMode)
            _instance = this;
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        DragonMerchantDialog.OnDragonMerchantOrderComplete -= SingleOrderCompleteCallback;
    }

    public override void Update()
    {
        if (IsLoaded && !WQGameManager.VisitMode && _merchantData is not null)
            CheckAndSetState();
    }

    public override bool OnTap()
    {
        if (!_isActive)
            return false;
        if (_merchantState == Active && InventoryHelper.GetFlag(GrantedStamps) == 0)
            ShowWholesalerInfoDialog();
        else if (_merchantState == Active)
            PopMerchantDialog();
        else if (_merchantState == Away)
            PopMerchantWaitDialog();
        else
            GenericLockedPanel.SpawnGenericLockedDialog(
                _merchantData?.levelUnlock ?? 0, "Wholesaler", "Wholesaler_Locked_UnlockLevel", "Wholesaler_Locked_Text",
                GenericLockedPanel.IconType.SharpEyeSam);
        return true;
    }

    public BlobSaveDictionary? GetBlobDataToSave() => new()
    {
        { "state", _merchantState },
        { "timestamp", _merchantTimestamp },
        { "skipped", skipped ? "true" : "false" },
        { "extended", extended ? "true" : "false" },
        { "viewedOrder", viewedOrder ? "true" : "false" },
    };

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _merchantState = QXUtil.GetOrDefault(membersAndValues, "state", _merchantState);
        _merchantTimestamp = QXUtil.GetOrDefault(membersAndValues, "timestamp", _merchantTimestamp);
        skipped = QXUtil.GetOrDefault(membersAndValues, "skipped", skipped);
        extended = QXUtil.GetOrDefault(membersAndValues, "extended", extended);
        viewedOrder = QXUtil.GetOrDefault(membersAndValues, "viewedOrder", viewedOrder);
    }

    protected override void AskForReminders(NotificationManager reminders)
    {
        if (_merchantData is not { } merchant)
            return;
        if (_merchantState == Active && !IsComplete)
            MerchantManager.AddMerchantDepartingLocalNotification(merchant, _merchantTimestamp, Crates?.Count(static crate => crate.state != "complete") ?? 0);
        else if (_merchantState == Away)
            MerchantManager.AddMerchantReturnedLocalNotification(merchant, _merchantTimestamp, 0);
        else
            MerchantManager.RemoveMerchantLocalNotifications(merchant);
    }

    protected override void ShowPlace(bool isAtOnce)
    {
        var isHere = _merchantState == Active;
        awaySign.Alive()?.Show(_merchantState == Away, () => _merchantTimestamp + WaitSeconds);
        hereSign.Show(isHere);
        ShowLoad();
        MerchantArrival.Play(PlaneAnimationComponent, isHere ? landingAnimName : takeoffAnimName, isHere ? landingSoundName : takeoffSoundName, isAtOnce);
    }

    private void CheckAndUnlock()
    {
        if (WQLevelManager.CurLevel < _merchantData?.levelUnlock)
            return;
        SetState(Active);
        foreach (var stamp in (ReadOnlySpan<string>)["Stamp_Common_01", "Stamp_Uncommon_01", "Stamp_Rare_01"])
            if (InventoryHelper.CountOf(stamp) > 0)
                InventoryHelper.Currency!.Remove(stamp, 1, "Fix user with pre-granted stamps");
        ShowPlace(isAtOnce: false);
    }

    private void CheckAndSetState()
    {
        if (_merchantState == Locked)
            CheckAndUnlock();
        if (_merchantState == Locked || _merchantState == Active && IsComplete)
            return;
        // If the clock was set back, the present period lasts no longer than a whole one.
        var length = _merchantState == Active ? ActiveSeconds : WaitSeconds;
        _merchantTimestamp = Math.Min(_merchantTimestamp, WQTime.CurrentUnix() + (extended ? ExtensionSeconds : 0));
        var overtime = WQTime.CurrentUnix() - _merchantTimestamp - length;
        if (overtime <= 0)
            return;
        if (_merchantState == Away)
        {
            SetState(Active);
            ShowPlace(isAtOnce: false);
            return;
        }
        InventoryHelper.Flags?.Remove(Consecutive, InventoryHelper.GetFlag(Consecutive), "Achievements");
        if (overtime < WaitSeconds)
        {
            if (viewedOrder)
                CountLoss();
            viewedOrder = false;
            SetState(Away);
            _merchantTimestamp -= overtime;
            ShowPlace(isAtOnce: false);
            return;
        }
        // He left and came back while the game was closed.
        RenewOrders();
        viewedOrder = extended = false;
        SetState(Active);
        ShowPlace(isAtOnce: true);
    }

    private void SetState(string state)
    {
        (_merchantState, _merchantTimestamp) = (state, WQTime.CurrentUnix());
        WQGameManager.RequestSaveUserBlob();
        if (state == Away)
        {
            RenewOrders();
            extended = false;
        }
        else
        {
            // This makes the orders for his first visit.
            _ = Crates;
        }
    }

    /// <summary>Makes new orders. For want of other goods he may ask for the same again, but a set that is done never stays.</summary>
    private void RenewOrders()
    {
        if (Merchants.GetNewDragonOffers(_merchantId) is not null)
            return;
        Merchants.MerchantOffers.Remove(_merchantId);
        Merchants.GetNewDragonOffers(_merchantId);
    }

    private static void CountLoss() => CountResult("ConsecutiveLoss", "ConsecutiveWin");

    private static void CountResult(string more, string none)
    {
        if (TuningManager.Instance is not { } tuning)
            return;
        tuning.SetTuningValue(more, tuning.GetTuningValue(more) + 1f);
        tuning.SetTuningValue(none, 0f);
    }

    /// <summary>Shows the goods from the full crates. He takes them along when he leaves.</summary>
    private void ShowLoad()
    {
        if (_merchantState == Active && Merchants.MerchantOffers.GetValueOrDefault(_merchantId) is { } crates)
            load.Alive()?.Lay([.. crates.Where(static crate => crate.state == "complete").Select(static crate => crate.itemId)]);
    }
}
