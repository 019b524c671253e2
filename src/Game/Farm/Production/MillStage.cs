namespace Shopvane;

/// <summary>
/// A field, tree, hive or animal: it is sown or fed with a tool, grows for a while, and is harvested with a tool. Visitors may pick
/// what is ripe on friends' farms.
/// </summary>
public partial class MillStage : WQTouchBehavior, IToolInteractDelegate, IUserBlobCallbacks2, IClosesDown
{
    private const long Idle = 0, Ready = 1;

    /// <summary>Whether the mill is ready at once when it has no saved state.</summary>
    public bool startReady;

    /// <summary>Identifies this mill for reminders and helpers.</summary>
    [Runtime] public string uniqueId = "";

    /// <summary>0 for an idle mill, 1 for a ready one, else the Unix second at which it began to grow.</summary>
    private long _startTime;

    private long seedTime = -1L, _unixTimeOffset;
    private int _waitTimeOverride;
    private string _neighborId = "";
    private WQDataScript? _dataScript;

    /// <summary>Lets lessons shorten the wait for a harvest.</summary>
    public delegate void WaitHandler(MillStage stage, ref int seconds);

    /// <summary>Raised when somebody looks how long the next harvest will take, before anything grows.</summary>
    public static event WaitHandler? WaitAsked;

    public enum Opertion_Type
    {
        DEFAULT,
        SICKLE,
        SOW,
        STEAL,
    }

    /// <summary>Whether the mill grows.</summary>
    public bool Wait => _startTime > 0L && WaitClock < _startTime + GetWaitTime();

    /// <summary>Whether the mill can be harvested.</summary>
    public bool Tap => _startTime > 0L && WaitClock >= _startTime + GetWaitTime();

    /// <summary>Whether the mill can be sown.</summary>
    public bool Interact => _startTime == Idle;

    /// <summary>Seconds in place of the record's, for the first steps of a new player; 0 for none.</summary>
    [Runtime] public int WaitTimeOverride
    {
        get => _waitTimeOverride;
        set => _waitTimeOverride = value;
    }

    public IProtoToolInteractStage? ProtoDataInteract => Mill;

    private ProtoMill? Mill => _dataScript.Alive()?.Data as ProtoMill;

    private string ProtoId => _dataScript.Alive()?.ProtoInstanceName ?? "";

    /// <summary>The time by which the mill grows. It follows real time, even when somebody sets the device's clock meanwhile.</summary>
    private long WaitClock => _unixTimeOffset + (long)Clock.RealTime;

    /// <summary>Like <see cref="GetWaitTime"/>, but for what is sown next.</summary>
    public int NextWaitTime
    {
        get
        {
            var seconds = GetWaitTime();
            WaitAsked?.Invoke(this, ref seconds);
            return seconds;
        }
    }

    private bool IsCrop => IsPlant(Owner.Name);

    private bool IsAnimal => Owner.Name.Contains("Basic", StringComparison.Ordinal);

    public override void Awake()
    {
        _startTime = startReady ? Ready : Idle;
        _dataScript = Get<WQDataScript>();
        _unixTimeOffset = WQTime.CurrentUnix() - (long)Clock.RealTime;
    }

    public override void Start()
    {
        if (uniqueId.Length == 0 && !WQGameManager.VisitMode && CraftingManager.Instance is { } numbers)
        {
            uniqueId = numbers.GetUniqueId("multistage");
            WQGameManager.RequestSaveUserBlob();
        }
        SetUpWaiting();
        if (WQGameManager.VisitMode)
            ShowForVisitor();
        ArmTip();
        ListenForTip();
        ShowFriendHelp();
    }

    public override void Update()
    {
        RefreshWaiting();
        if (Tap && _startTime != Ready)
            FinishStage();
        SwitchVisualState();
        updateAutoTip();
        UpdateFriendHelp();
    }

    public override void OnDisable() => destroyPick();

    public override void OnDestroy()
    {
        StopListeningForTip();
        ClearHelpCard();
        HUD.vistMillStages.Remove(this);
    }

    public bool canCollect() => WaitClock >= _startTime + GetWaitTime();

    /// <summary>Seconds until it is ready; -1 while nothing grows.</summary>
    public int remainTime() => _startTime switch
    {
        <= Idle => -1,
        Ready => 0,
        _ => Math.Max(0, (int)WQTime.SecondsUntil(_startTime + GetWaitTime())),
    };

    /// <summary>Seconds since the wait ended, but 0 as soon as the mill has noticed that; -1 while nothing grows.</summary>
    public long waitLeftTime() => _startTime switch
    {
        <= Idle => -1L,
        Ready => 0L,
        _ => Math.Max(0L, WaitClock - _startTime - GetWaitTime()),
    };

    /// <summary>When it was last sown, in Unix seconds; -1 for never.</summary>
    public long getStartTime() => seedTime;

    public string GetId() => uniqueId;

    public string? getLootTableId() => Mill?.lootTableId;

    /// <summary>How many seconds the mill grows. What helpers take off is already subtracted.</summary>
    public int GetWaitTime()
    {
        if (_waitTimeOverride != 0)
            return _waitTimeOverride;
        var seconds = Mill?.waitTime ?? 0;
        var faster = IsCrop ? HelperBonus.FasterCrops : IsAnimal ? HelperBonus.FasterAnimals : 0;
        return faster == 0 ? seconds : (int)MathF.Round(seconds * (1f - faster / 1000f));
    }

    public bool IsLevelUnlock() => Mill is not { } mill || WQLevelManager.Instance == null || WQLevelManager.CurLevel >= mill.levelUnlock;

    public int UnlockLevel() => Mill?.levelUnlock ?? 0;

    /// <summary>Whether something is a field or a tree, which are planted and watered. Everything else on the farm is built or fed.</summary>
    /// <param name="name">The name of the thing or of its record.</param>
    public static bool IsPlant(string name) => name.Contains("Crop", StringComparison.Ordinal) || name.Contains("Tree", StringComparison.Ordinal);

    /// <summary>How many items of a requirement are missing in all.</summary>
    public static int GetRemainingItems(IEnumerable<KeyValuePair<string, int>> requirement, WQInventory fromInventory) =>
        InventoryHelper.GetRemainingItems(requirement, fromInventory).Values.Sum();

    public BlobSaveDictionary GetBlobDataToSave() => SavedFields.Write(Exchange);

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        Exchange(new SavedFields(membersAndValues));
        // If the clock was set back since, the wait begins anew, so it never takes longer than that.
        _startTime = Math.Min(_startTime, WQTime.CurrentUnix());
    }

    private void Exchange(SavedFields fields)
    {
        uniqueId = fields.Value("uniqueId", uniqueId, uniqueId);
        _startTime = fields.Value("startTime", _startTime, _startTime);
        _neighborId = fields.Value("neighbor", _neighborId, _neighborId);
        seedTime = fields.Value("seedTime", seedTime, seedTime);
    }

    /// <summary>Ends the wait.</summary>
    private void FinishStage()
    {
        RaiseObjectWaitComplete(Mill);
        _startTime = Ready;
        WQGameManager.RequestSaveUserBlob();
    }
}
