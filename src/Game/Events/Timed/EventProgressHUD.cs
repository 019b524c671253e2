namespace Shopvane;

/// <summary>The running event at the edge of the farm's screen: the next prize, how far it is, and a coin when one can be taken.</summary>
public class EventProgressHUD : EventHUD
{
    private const float CoinSeconds = 2f, BarSeconds = 1f;

    private static readonly Color LastDay = Color.Parse("#E8604C");

    public SceneObject HudContainer;
    public Sprite CurrentRewardSprite;
    public Slider ProgressBar;
    public Sprite barLook;

    /// <summary>Shown while a reward on the way, or the prize itself, can be taken.</summary>
    public SceneObject ready;

    private WQEvent? _currentEvent;
    private ProtoPhase? phase;

    private float Progress => phase.CountAll() is > 0 and var all ? (float)phase.CountDone() / all : 0f;

    /// <summary>Shows what was reached before the player first comes to the farm.</summary>
    public override void Awake()
    {
        WQEventManager.OnPhaseProgress += HandleOnPhaseProgress;
        WQEventManager.OnPhaseComplete += HandleOnPhaseComplete;
        WQToggleButtonIcon.ToggleIcon += ShowEventHud;
        if (_currentEvent is { } running)
            Setup(running);
    }

    public override void OnDestroy()
    {
        WQEventManager.OnPhaseProgress -= HandleOnPhaseProgress;
        WQEventManager.OnPhaseComplete -= HandleOnPhaseComplete;
        WQToggleButtonIcon.ToggleIcon -= ShowEventHud;
    }

    public override void Setup(WQEvent currentEvent)
    {
        _currentEvent = currentEvent;
        ShowEventHud(true);
        phase = currentEvent.GetCurrentPhase();
        if (phase == null)
            return;
        CurrentRewardSprite.SetSpriteToFit(Prize.IconOf(phase.rewardId!));
        ProgressBar.Value = Progress;
        ShowReady();
    }

    public override void ShowEventHud(bool show) => HudContainer.Active = show && _currentEvent?.IsCompleteAndCollected() == false;

    public override void Update()
    {
        if (_currentEvent != null)
            barLook.color = _currentEvent.endTime - WQTime.CurrentUnix() <= WQTime.DAY ? LastDay : Color.White;
    }

    /// <summary>Hands out the coins that were reached, and then opens the event.</summary>
    public override void PerformAction()
    {
        if (_currentEvent == null || !WQEventManager.IsEventFeatureEnabled || WQEventManager.Instance == null)
            return;
        if (!_currentEvent.isEventFtueStarted)
        {
            MotdMainDialog.OpenCustomMotd(MotdCardType.EventIntro, _currentEvent.id);
            return;
        }
        var hasCoins = _currentEvent.PhaseToCollect == null && phase?.TakeReached(ready.Position) == true;
        ShowReady();
        // A second tap must not open a second window.
        StopRoutines();
        StartRoutine(ShowManagerDialog(hasCoins ? CoinSeconds : 0f));
    }

    private IEnumerator ShowManagerDialog(float delay)
    {
        yield return Wait.Seconds(delay);
        WQEventManager.Instance?.Open(_currentEvent!);
    }

    private void HandleOnPhaseProgress(WQEvent timedEvent, ProtoPhase advanced, int oldProgress)
    {
        if (timedEvent != _currentEvent)
            return;
        phase = advanced;
        Tween.Value(() => ProgressBar.Value, value => ProgressBar.Value = value, Progress, BarSeconds, ProgressBar);
        ShowReady();
    }

    private void HandleOnPhaseComplete(WQEvent timedEvent, ProtoPhase completed)
    {
        if (timedEvent == _currentEvent)
            Setup(timedEvent);
    }

    private void ShowReady() => ready.Show(
        _currentEvent is { isEventFtueStarted: true } && (_currentEvent.PhaseToCollect != null || phase?.Reached().Any() == true));
}
