namespace Shopvane;

/// <summary>
/// Keeps a bubble over a thing of the farm while it waits, and offers in a small window to end the wait at once, for gems or
/// for a speed seed.
/// </summary>
public class FastFinish : WQFastFinish
{
    public const string SpeedSeed = "speedseed";
    private const float BubbleHeight = 32f;

    /// <summary>Gives the seconds of the whole wait, and the Unix second at which it ends.</summary>
    public delegate void GetTimeDelegate(out int duration, out long endTime);

    public delegate void IdleDelegate(out bool isIdle);

    /// <summary>How high the bubble and the window float above the thing.</summary>
    public float YOffset;

    /// <summary>Seconds until a window closes by itself.</summary>
    public int _widgetDisplayTime = 8;

    public bool isConstruction;

    /// <summary>Whether a friend has brought the seed that ends the wait.</summary>
    [Runtime] public bool hasFriendsSeed;

    [Runtime] public GetTimeDelegate? GetTime;

    /// <summary>Runs before a bubble appears, and when its time has changed.</summary>
    [Runtime] public Action? StartPick;

    /// <summary>Tells whether there is nothing to wait for. Then there is no bubble, nor is there ever one without this.</summary>
    [Runtime] public IdleDelegate? IsIdle;

    private SceneObject? _anchor, _pickWindowContent;
    private PickWindow? _pickWindow;
    private WQGuitarPick? _pick;
    private string _pickIconName = "notice", _readyPickIconName = "", uniqueId = "", _protoId = "";
    private Clip? _pickIconAnim, _readyPickIconAnim;
    private Action? _pickAction;
    private long _destroyWidgetTime;
    private bool _hideGuitarPick;

    /// <summary>Whether a visitor has helped here. Once is enough.</summary>
    public bool SpeedSeedVisitUsed { get; private set; }

    public WQGuitarPick? Pick => _pick;

    public float Progress => _duration < 1 ? 1f : (_duration - WQTime.SecondsUntil(_endTime)) / _duration;

    public bool HideGuitarPick
    {
        get => _hideGuitarPick;
        set
        {
            // When all bubbles are shown again, this one is too, and has to be hidden anew.
            if (_pick != null && (value != _hideGuitarPick || _pick.HidePick != value || value && _pick.Owner.Active))
                _pick.HidePick = value;
            _hideGuitarPick = value;
        }
    }

    private SceneObject Anchor => _anchor != null ? _anchor : Owner;

    private int SecondsToPay => Math.Max(0, (int)WQTime.SecondsUntil(_endTime));

    /// <summary>Finds the component of a thing that brings goods, or adds one. The same picture tells of the goods before and after they are ready.</summary>
    public static FastFinish Over(SceneObject thing, string icon, Action? pickAction = null)
    {
        var waiting = thing.Get<FastFinish>();
        if (waiting == null)
        {
            waiting = thing.Add<FastFinish>();
            waiting.YOffset = BubbleHeight;
        }
        waiting.SetupPick(thing, icon, pickAction);
        waiting.SetupReadyPick(icon, null);
        return waiting;
    }

    /// <param name="bodyTextLocKey">The key of the window's text in the table "Dialogs".</param>
    /// <param name="currency">The item that pays.</param>
    /// <param name="overrideCost">The price; 0 for one that follows from the time that is left.</param>
    /// <param name="bodyTextLocReplacements">The values for the window's text.</param>
    public void Setup(string bodyTextLocKey, string currency, int overrideCost, OrderedMap? bodyTextLocReplacements)
    {
        GameSounds.PlayOnFarm("sndWaterDrop");
        Setup(currency, overrideCost);
        (_bodyTextLocKey, _bodyTextReplacements) = (bodyTextLocKey, bodyTextLocReplacements);
    }

    /// <summary>Sets the bubble's look during the wait, and what a tap on it does.</summary>
    public void SetupPick(SceneObject t, string iconName, Action? pickAction = null, Clip? clip = null) =>
        (_anchor, _pickIconName, _pickAction, _pickIconAnim) = (t, iconName, pickAction, clip);

    public void SetupReadyPick(string iconName, Clip? clip) => (_readyPickIconName, _readyPickIconAnim) = (iconName, clip);

    public void SetUniqueID(string id, string protoId) => (uniqueId, _protoId) = (id, protoId);

    public long GetEndTime() => _endTime;

    /// <summary>Seconds until the wait ends; -1 without a timer.</summary>
    public int GetSecondsLeft()
    {
        if (GetTime is null)
            return -1;
        GetTime(out _duration, out _endTime);
        return SecondsToPay;
    }

    public int GetFastFinishCost() => GetFastFinishCostWithOverride(SecondsToPay);

    /// <summary>Others may call this too, to show a change at once.</summary>
    public override void Update()
    {
        GetTime?.Invoke(out _duration, out _endTime);
        if (_pick != null && (_pick.Duration != _duration || _pick.EndTime != _endTime))
        {
            (_pick.Duration, _pick.EndTime) = (_duration, _endTime);
            StartPick?.Invoke();
        }
        var isIdle = true;
        IsIdle?.Invoke(out isIdle);
        if (isIdle || Owner.Layer.Name == "Polluted")
            RemovePick();
        else if (!SpeedSeedVisitUsed && _pick == null && _pickWindow == null)
            SpawnPick();
        if (_pickWindow == null)
            return;
        var isOver = !WQGameManager.VisitMode && GetSecondsLeft() is >= 0 and < 2;
        if (isOver || WQTime.CurrentUnix() >= _destroyWidgetTime && WQGameStateManager.Instance is { } states && states.CurrentState == states.defaultGameState)
            PickWindowManager.Instance?.ShutdownPickWindow();
        else
            UpdateFastFinishWidget();
    }

    public override void OnDisable() => RemovePick();

    /// <param name="template">The template of what the window shows.</param>
    public override void ShowFastFinishPrompt(string template)
    {
        if (SpeedSeedVisitUsed || PickWindowManager.Instance is not { } windows)
            return;
        if (_pickWindow == null)
        {
            if (WQAssetManager.Load<SceneObject>(template) is not { } look)
                return;
            _pickWindowContent = Instantiate(look);
            _pickWindow = windows.Create(_pickWindowContent, Anchor, YOffset);
            if (_pickWindow == null)
            {
                Destroy(_pickWindowContent);
                _pickWindowContent = null;
                return;
            }
            _pickWindow.DismissAction += DestroyFastFinishWidget;
            if (_pickWindowContent.Get<FastFinishWindow>() is { } window)
                (window.Finish, window.UseSeed) = (PerformFastFinish, PerformSpeedSeed);
        }
        _destroyWidgetTime = Math.Min(_endTime, WQTime.CurrentUnix() + _widgetDisplayTime);
        UpdateFastFinishWidget();
        RemovePick();
    }

    public void DestroyFastFinishWidget() => (_pickWindow, _pickWindowContent) = (null, null);

    /// <summary>Called by the window's button: asks before a large sum, and pays.</summary>
    [Callable]
    public override void PerformFastFinish()
    {
        if (_pickWindow == null)
            return;
        PickWindowManager.Instance?.ShutdownPickWindow();
        PayToFinish();
    }

    /// <summary>Asks before a large sum and pays, without a window of its own.</summary>
    public void PayToFinish()
    {
        if (InventoryHelper.Currency is not { } purse)
            return;
        GetSecondsLeft();
        var end = _endTime;
        InventoryHelper.ConfirmCurrencyDeduction(_finishCurrency, GetFastFinishCost(), purse, () => PayIfStillWaiting(end));
    }

    /// <summary>Ends the wait with a seed in place of gems.</summary>
    [Callable]
    public void PerformSpeedSeed()
    {
        if (_pickWindow == null)
            return;
        PickWindowManager.Instance?.ShutdownPickWindow();
        if (!WQGameManager.VisitMode && !hasFriendsSeed)
            FirstSpeedSeeds.Give();
        if (WQGameManager.VisitMode)
            HelpFriend();
        else if (!hasFriendsSeed && InventoryHelper.CountOf(SpeedSeed) < 1)
            WQUIManager.Instance?.OpenCustomDialog<OutOfSpeedSeedDialog>();
        else if (IsStillWaiting())
        {
            if (!hasFriendsSeed)
                InventoryHelper.Currency!.Remove(SpeedSeed, 1, "UseSpeedSeed");
            RaiseFastFinish((int)WQTime.SecondsUntil(_endTime), _duration, 0);
            PostFastFinishNotification(SpeedSeed);
        }
    }

    protected void RemovePick()
    {
        if (_pick != null)
            _pick.Remove();
        _pick = null;
    }

    private void HelpFriend()
    {
        if (NeighborVisitManager.Instance?.UseSpeedSeed($"{_protoId}|{Owner.Name}", uniqueId, Anchor.Position) != true)
            return;
        SpeedSeedVisitUsed = true;
        RemovePick();
        RaiseFastFinish(SecondsToPay, _duration, 0);
    }

    /// <summary>Pays, unless the time has run out while the player was asked. A workshop may have gone on to its next job by then.</summary>
    private void PayIfStillWaiting(long end)
    {
        if (this != null && IsStillWaiting() && _endTime == end)
            base.PerformFastFinish();
    }

    private bool IsStillWaiting()
    {
        var isIdle = false;
        IsIdle?.Invoke(out isIdle);
        return !isIdle && GetSecondsLeft() != 0;
    }

    private void SpawnPick()
    {
        StartPick?.Invoke();
        _pick = WQGuitarPickManager.Instance?.SpawnPick(_duration, _endTime, Anchor, YOffset, _pickIconName, isConstruction, null);
        if (_pick == null)
            return;
        if (WQGameManager.VisitMode)
        {
            if (_pick.Get<WQUIFollowTarget>() is { } follower)
                follower.MaxScale = 0.5f;
            _pick.bangzhu.Show(true);
            _pick.iconSlave.Show(false);
            _pick.ShowProgressBar = false;
        }
        _pick.IconAnimationClip = _pickIconAnim;
        _pick.ReadyAnimationClip = _readyPickIconAnim;
        _pick.ReadyIconName = _readyPickIconName;
        if (_pickAction is not null)
            _pick.ClickHandler += _pickAction;
        _pick.costLabel.Write(VLoc.T2("Dialogs", "FastFinish_Finish", "amount", GetFastFinishCost()));
        _pick.HidePick = _hideGuitarPick;
    }

    private void UpdateFastFinishWidget()
    {
        if (_pickWindowContent.Alive()?.Get<FastFinishWindow>() is not { } window)
            return;
        var seconds = SecondsToPay;
        _bodyTextReplacements ??= [];
        _bodyTextReplacements["time"] = "";
        var text = VLoc.T(_locPackage, _bodyTextLocKey, _bodyTextReplacements) ?? "";
        window.Show(text, seconds, Progress, GetFastFinishCostWithOverride(seconds), InventoryHelper.CountOf(SpeedSeed));
        window.ShowIcon(_readyPickIconName);
    }
}
