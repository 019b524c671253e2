namespace Shopvane;

/// <summary>All bubbles over things that make something: they show while the farm is played, and now and then a ready one bounces.</summary>
public partial class WQGuitarPickManager : Component
{
    private const float HideDelay = 0.5f;

    private readonly List<WQGuitarPick> _picks = [];

    public SceneObject? GuitarPickPrefab;

    /// <summary>The template for things that are being built.</summary>
    public SceneObject? GuitarPickPrefabConstruction;

    /// <summary>The room for an icon.</summary>
    public float IconWidth = 54f, IconHeight = 54f;

    private int _totalWeight;
    private bool _pickClickEnabled = true, _playState;
    private bool _show = true;

    public static WQGuitarPickManager? Instance { get; private set; }

    /// <summary>Whether bubbles are shown at present.</summary>
    public static bool IsShown => Instance == null || Instance._show;

    public override void Attached()
    {
        if (GetType() == typeof(WQGuitarPickManager))
            Instance = this;
    }

    public override void Start()
    {
        WQEngineNotifications.PlayState += OnPlayState;
        WQEngineNotifications.UIOpenDialog += OnDialogsChanged;
        WQEngineNotifications.UICloseDialog += OnDialogsChanged;
        StartRoutine(BounceNowAndThen());
        StartRoutine(ThinOut());
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.PlayState -= OnPlayState;
        WQEngineNotifications.UIOpenDialog -= OnDialogsChanged;
        WQEngineNotifications.UICloseDialog -= OnDialogsChanged;
    }

    /// <summary>Shows a bubble without a timer, which is ready at once.</summary>
    public WQGuitarPick? SpawnPick(SceneObject target, float offset, string iconName)
    {
        var pick = SpawnPick(0, 0L, target, offset, iconName, isConstruction: false, null);
        if (pick != null)
            pick.ReadyIconName = iconName;
        return pick;
    }

    /// <param name="duration">Seconds of the whole wait.</param>
    /// <param name="endTime">When the wait ends, in Unix seconds.</param>
    /// <param name="target">The object over which the bubble floats.</param>
    /// <param name="offset">How far above the object the bubble floats.</param>
    /// <param name="iconName">Null keeps that of the template.</param>
    /// <param name="isConstruction">Whether to take the look for things that are being built.</param>
    /// <param name="pickPrefab">A look of its own; null for none.</param>
    public WQGuitarPick? SpawnPick(
        int duration, long endTime, SceneObject target, float offset, string? iconName, bool isConstruction, SceneObject? pickPrefab)
    {
        var template = pickPrefab != null ? pickPrefab : isConstruction ? GuitarPickPrefabConstruction : GuitarPickPrefab;
        if (template == null || Camera.Showing(template.Layer) is not { } camera)
            return null;
        var bubble = Instantiate(template, camera.Owner);
        var follower = bubble.GetOrAdd<WQUIFollowTarget>();
        (follower.Target, follower.UIOffset) = (target, offset);
        var pick = bubble.Get<WQGuitarPick>();
        if (pick != null)
        {
            (pick.EndTime, pick.Duration, pick.Weight) = (endTime, duration, 1);
            pick.IsHarvest = target.Get<MillStage>() != null && !WQGameManager.VisitMode;
            pick.SetItemIcon(iconName);
            _totalWeight++;
            _picks.Add(pick);
        }
        if (bubble.Get<BoxCollider>() is { } box)
            box.Enabled = _pickClickEnabled;
        if (!_show || WQUIManager.Instance?.IsPlayStopped == true)
            bubble.Active = false;
        return pick;
    }

    public void Remove(WQGuitarPick pick)
    {
        if (_picks.Remove(pick))
            _totalWeight -= pick.Weight;
    }

    public List<WQGuitarPick> GetReadyPicks() => _picks.FindAll(static pick => pick.IsReady());

    public SceneObject[] getPicksOnBoard() => [.. _picks.Select(static pick => pick.Owner)];

    /// <summary>The bubbles over an object or a part of it.</summary>
    public List<WQGuitarPick> GetPicksAttachedToObject(SceneObject? obj) =>
        obj == null ? [] : _picks.FindAll(pick => pick.Get<WQUIFollowTarget>()?.Target.Alive()?.IsPartOf(obj) == true);

    public void enablePickClicking() => SetClicking(true);

    public void disablePickClicking() => SetClicking(false);

    public void SetPicksEnabled(bool enabled)
    {
        if (WQGameManager.VisitMode)
            return;
        foreach (var pick in _picks)
        {
            if (!enabled)
                pick.StopAnimate();
            pick.Owner.Active = enabled;
        }
    }

    /// <summary>Chooses the next bubble to bounce. Those that are passed over are likelier the next time.</summary>
    public WQGuitarPick? ChooseAPick()
    {
        WQGuitarPick? chosen = null;
        var left = Rng.Range(0, _totalWeight + 1);
        foreach (var pick in _picks)
        {
            // Only bubbles without a timer bounce, as their progress is exactly 1. Those that had to wait stand out by themselves.
            if (!pick.Owner.ActiveInHierarchy || pick.IsSpokenFor || pick.Progress != 1f)
                continue;
            left -= pick.Weight;
            if (left >= 1 || chosen != null)
            {
                pick.Weight++;
                _totalWeight++;
                continue;
            }
            chosen = pick;
            _totalWeight -= pick.Weight - 1;
            pick.Weight = 1;
        }
        return chosen;
    }

    public void CheckHideShow()
    {
        var show = _playState && WQUIManager.Instance?.IsPlayStopped != true;
        if (show == _show)
            return;
        _show = show;
        SetPicksEnabled(show);
    }

    private void OnPlayState(bool enabled)
    {
        _playState = enabled || WQGameManager.VisitMode;
        StartRoutine(CheckHideShowAfterDelay(HideDelay));
    }

    private void OnDialogsChanged(string _) => StartRoutine(CheckHideShowAfterDelay(HideDelay));

    private IEnumerator CheckHideShowAfterDelay(float delay)
    {
        yield return Wait.Seconds(delay);
        CheckHideShow();
    }

    private IEnumerator BounceNowAndThen()
    {
        while (true)
        {
            ChooseAPick()?.Animate();
            yield return Wait.Seconds(Rng.Range(0f, 1f));
        }
    }

    private void SetClicking(bool enabled)
    {
        _pickClickEnabled = enabled;
        foreach (var pick in _picks)
            SetClicking(pick);
    }

    private void SetClicking(WQGuitarPick pick)
    {
        foreach (var collider in pick.Owner.GetAllInChildren<Collider>(includeInactive: true))
            collider.Enabled = _pickClickEnabled && !pick.IsSpokenFor && !IsHidden(pick.Get<WQUIFollowTarget>());
    }
}
