namespace Shopvane;

/// <summary>
/// The order board's bonus: each order fills a bar, each full bar opens crates, and after
/// a number of full bars the next level begins. What is in the bar lapses after two days.
/// </summary>
public partial class OrderboardBonusManager : Component, IUserBlobCallbacks2
{
    public delegate void ProgressBarFillHandler();

    public delegate void UpgradeLevelHandler();

    private const int FewLevels = 30;
    private const float SecondsToFull = 0.5f, NewsSeconds = 4f;

    private readonly long _resetProgressBarInterval = 2 * WQTime.DAY;

    private Dictionary<string, ProtoOrderboardBonus>? _orderboardBonus;
    private ProtoOrderboardBonus? _currentBonus;
    private bool _isFeatureEligible;

    public static event ProgressBarFillHandler? OnProgressBarFilled;

    public static event UpgradeLevelHandler? OnUpgradeLevel;

    public static OrderboardBonusManager? Instance { get; private set; }

    public int _bonusLevel { get; private set; } = 1;

    /// <summary>When the bar lapses, in Unix seconds; 0 before the bonus has begun.</summary>
    public long _resetTime { get; private set; }

    public Dictionary<string, ProtoOrderboardBonus> AllorderboardBonus => _orderboardBonus ??= WQProtoDatabase.GetDataByType<ProtoOrderboardBonus>() ?? [];

    private static int UnlockLevel => WQProtoDatabase.GetSetting("OrderBoardBonusUnlockLevel");

    public override void Attached()
    {
        if (GetType() == typeof(OrderboardBonusManager))
            Instance = this;
    }

    public override void Awake()
    {
        WQLevelManager.LevelUp += HandleLevelUp;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
    }

    public override void OnDestroy()
    {
        _orderboardBonus = null;
        WQLevelManager.LevelUp -= HandleLevelUp;
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
    }

    public override void Update()
    {
        if (!_isFeatureEligible || _currentBonus is null)
            return;
        // If the clock was set back, the bar lapses no later than a new one would.
        _resetTime = Math.Min(_resetTime, WQTime.CurrentUnix() + _resetProgressBarInterval);
        _currentBonus.runtimeTimeUntilExpiry = WQTime.SecondsUntil(_resetTime);
        // A full bar waits, as its crates are earned.
        if (_currentBonus.runtimeTimeUntilExpiry <= 0f && !_currentBonus.IsFull)
            ResetCountdownTimerAndProgress();
    }

    /// <summary>Shows in the book that a full bar's crates wait at the board, as the game may have been closed before the player chose one.</summary>
    public static IEnumerable<Deed> Deeds() => Instance is { _isFeatureEligible: true, _currentBonus.IsFull: true }
        ? [new("orderCrates", "chest-wood-closed", VLoc.T("Dialogs", "OrderboardBonus_Choose") ?? "", 0, 0)
        {
            Lead = HudEntry.Find("Orders", HudPlace.Farm).Choose,
        }]
        : [];

    public static bool IsFeatureEligible() => ExperimentManager.GetExperimentVariant("shopm_midorderboard_onoff") == 2;

    public ProtoOrderboardBonus? GetOrderboardBonus(string bonusId) => AllorderboardBonus.GetValueOrDefault(bonusId);

    public int GetCurrentBonusLevel() => _bonusLevel;

    /// <summary>The bonus of the present level. If that level no longer exists, the last one that was found stays.</summary>
    public ProtoOrderboardBonus? GetOrderboardBonusForCurrentLevel() => _currentBonus = GetOrderboardBonusForLevel(_bonusLevel) ?? _currentBonus;

    public ProtoOrderboardBonus? GetOrderboardBonusForLevel(int level) =>
        level < 0 || level > GetTotalBonusLevels() ? null : AllorderboardBonus.Values.FirstOrDefault(bonus => bonus.level == level);

    public int GetTotalBonusLevels() => AllorderboardBonus.Count;

    /// <summary>When the bar lapses, in Unix seconds. Despite the name, this isn't the time that is left.</summary>
    public long GetTimeTillExpiry() => _resetTime;

    /// <summary>Adds points to the bar. When it is full, the crates come a moment later.</summary>
    public void AddProgress(ProtoOrderboardBonus bonus, int amount)
    {
        if (_currentBonus is not { } current)
            return;
        current.runtimeProgress = Math.Min(current.runtimeProgress + amount, current.totalXP);
        if (current.IsFull)
            StartRoutine(ShowBonusRewardsDialog(SecondsToFull));
    }

    /// <summary>Called when a full bar has paid. The bar begins anew, and the last one of its level opens the next.</summary>
    public void AddNumberOfFills(ProtoOrderboardBonus? bonus)
    {
        if (bonus is null)
            return;
        bonus.runtimeNumberOfFills++;
        ResetCountdownTimerAndProgress();
        if (bonus.runtimeNumberOfFills < bonus.numberofFills)
            return;
        UpgradeToNextLevel();
        // Tells what the new level will bring.
        if (_currentBonus is { } next && next != bonus)
            Attention.WhenFree(() => ToasterHelper.ShowOrderboardBonusToaster(next, NewsSeconds));
    }

    public void UpgradeToNextLevel()
    {
        if (_currentBonus is null || _currentBonus.level >= GetTotalBonusLevels())
            return;
        _bonusLevel++;
        GetOrderboardBonusForCurrentLevel();
        ResetCountdownTimerAndProgress();
        _currentBonus.runtimeNumberOfFills = 0;
        OnUpgradeLevel?.Invoke();
        WQGameManager.RequestSaveUserBlob();
    }

    public void ResetCountdownTimerAndProgress()
    {
        _resetTime = WQTime.CurrentUnix() + _resetProgressBarInterval;
        if (_currentBonus is { } bonus)
            (bonus.runtimeTimeUntilExpiry, bonus.runtimeProgress) = (WQTime.SecondsUntil(_resetTime), 0);
        WQGameManager.RequestSaveUserBlob();
    }

    public void StartCountdownTimer()
    {
        if (_resetTime <= 0)
            _resetTime = WQTime.CurrentUnix() + _resetProgressBarInterval;
        if (GetOrderboardBonusForCurrentLevel() is { } bonus)
            bonus.runtimeTimeUntilExpiry = WQTime.SecondsUntil(_resetTime);
        _isFeatureEligible = true;
    }

    public BlobSaveDictionary? GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary { { "bl", _bonusLevel }, { "rt", _resetTime } };
        if (_currentBonus is { } bonus)
        {
            saved.Add("rtp", bonus.runtimeProgress);
            saved.Add("nof", bonus.runtimeNumberOfFills);
        }
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        (_bonusLevel, _resetTime) = (QXUtil.GetOrDefault(membersAndValues, "bl", 1), QXUtil.GetOrDefault(membersAndValues, "rt", 0L));
        if (GetOrderboardBonusForCurrentLevel() is not { } bonus)
            return;
        bonus.runtimeProgress = QXUtil.GetOrDefault(membersAndValues, "rtp", 0);
        bonus.runtimeNumberOfFills = QXUtil.GetOrDefault(membersAndValues, "nof", 0);
    }

    private void HandleLevelUp(WQLevelManager levelManager, ProtoLevel protoLevel)
    {
        if (protoLevel.level == UnlockLevel && IsFeatureEligible())
            StartCountdownTimer();
    }

    private void OnGameDidLoad()
    {
        if (ExperimentManager.GetExperimentVariant("shopm_midorderboard_levels") <= 1)
            foreach (var (id, bonus) in AllorderboardBonus.ToList())
                if (bonus.level > FewLevels)
                    AllorderboardBonus.Remove(id);
        if (WQLevelManager.CurLevel >= UnlockLevel && IsFeatureEligible())
            StartCountdownTimer();
    }

    private static IEnumerator ShowBonusRewardsDialog(float delay)
    {
        yield return Wait.Seconds(delay);
        OnProgressBarFilled?.Invoke();
    }
}
