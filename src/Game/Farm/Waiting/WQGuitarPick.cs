namespace Shopvane;

/// <summary>
/// The bubble over a thing that makes something: how far it is, and then that it is ready. A <see cref="WQUIFollowTarget"/> keeps
/// it in its place.
/// </summary>
public class WQGuitarPick : Component
{
    private const float DepthBehindScreens = 10f;

    /// <summary>Tells visitors that they can help.</summary>
    public SceneObject? bangzhu;

    /// <summary>Hidden from visitors.</summary>
    public SceneObject? iconSlave;

    /// <summary>The head in a bubble that shows a feeling.</summary>
    public Sprite? tou;

    /// <summary>Whether the bubble shows a feeling, so that nothing is ready in it.</summary>
    public bool isEmotion;

    public bool ShowProgressBar = true;
    public Slider? ProgressBar;
    public bool ShowProgressLabel = true;
    public Label? ProgressLabel;
    public Label? costLabel;
    public Sprite? Icon;
    public Animation? IconAnim;

    [Runtime] public Clip? IconAnimationClip;

    /// <summary>The clip that the icon plays once the thing is ready.</summary>
    [Runtime] public Clip? ReadyAnimationClip;

    [Runtime] public string ReadyIconName = "";

    public SceneObject[] thingsToHideWhenReady = [];
    public SceneObject[] thingsToShowWhenReady = [];
    public SceneObject? feelingBubble;

    /// <summary>Shown in place of the bubble while a ripe plant or a full pail speaks for itself.</summary>
    public SceneObject? glint;
    public bool ShowOnVisitModel;

    /// <summary>How far behind the farm's HUD the bubble lies.</summary>
    public float old_depth = 1.1f;

    private bool _hidePick, isActiveProgress, _forceHideProgressbar;
    private int shownSeconds = -1;

    /// <summary>Raised when the player taps the bubble.</summary>
    public event Action? ClickHandler;

    /// <summary>Raised once for each bubble that becomes ready.</summary>
    public static event Action<SceneObject>? CompleteProgressEvent;

    /// <summary>When the wait ends, in Unix seconds.</summary>
    [Runtime] public long EndTime { get; set; }

    /// <summary>Seconds of the whole wait. Below 1 there is nothing to wait for.</summary>
    [Runtime] public int Duration { get; set; }

    /// <summary>How likely this bubble is the next to bounce.</summary>
    [Runtime] public int Weight { get; set; }

    /// <summary>How far the wait is, from 0 to 1, and more when the thing has been ready for a while.</summary>
    public float Progress => Duration < 1 ? 1f : (Duration - WQTime.SecondsUntil(EndTime)) / Duration;

    public int LeftSeconds => Math.Max(0, (int)WQTime.SecondsUntil(EndTime));

    public string ProgressStr => LocaleFormatter.formatDuration(LeftSeconds, reqHours: true);

    public bool HidePick
    {
        get => _hidePick;
        set
        {
            _hidePick = value;
            if (value || WQGuitarPickManager.IsShown)
                Owner.Active = !value;
        }
    }

    /// <summary>
    /// Whether the bubble is over something to be harvested, in one stroke with all around it. That looks different once it is ready.
    /// </summary>
    [Runtime] public bool IsHarvest { get; set; }

    /// <summary>Whether a bubble close by tells of the same, so that this one stays away.</summary>
    [Runtime] public bool IsSpokenFor { get; set; }

    public bool IsReady() => Progress >= 1f;

    public void ForceHideProgressbar(bool hide) => _forceHideProgressbar = hide;

    public override void Start()
    {
        UpdateActive();
        WQGameManager.VisitModeChanged += OnVisitModeChanged;
        WQEngineNotifications.VisitZaziZazu += OnLeaveMaiHUD;
        WQEngineNotifications.EnterSuperMarket += OnLeaveMaiHUD;
    }

    public override void OnEnable() => SetDepth();

    public override void OnDestroy()
    {
        WQGuitarPickManager.Instance?.Remove(this);
        WQGameManager.VisitModeChanged -= OnVisitModeChanged;
        WQEngineNotifications.VisitZaziZazu -= OnLeaveMaiHUD;
        WQEngineNotifications.EnterSuperMarket -= OnLeaveMaiHUD;
    }

    public override void Update()
    {
        ShowProgress();
        UpdateActive();
    }

    public void SetItemIcon(string? spriteName)
    {
        if (Icon == null || string.IsNullOrEmpty(spriteName) || Icon.SpriteName == spriteName || WQGuitarPickManager.Instance is not { } manager)
            return;
        if (WQUIManager.Instance?.GetAtlasForSpriteName(spriteName) == null)
            return;
        Icon.Owner.LocalScale = new Vector3(manager.IconWidth, manager.IconHeight, 1f);
        Icon.SetSpriteToFit(spriteName);
        Icon.Owner.LocalPosition = Icon.Owner.LocalPosition with { X = 0f };
    }

    /// <summary>Lets the icon bounce, to draw attention.</summary>
    public void Animate()
    {
        if (Icon == null || IconAnim == null || IconAnim.IsPlaying() || !Owner.ActiveInHierarchy)
            return;
        if (IconAnimationClip != null)
        {
            if (IconAnim[IconAnimationClip.Name] is null)
                IconAnim.AddClip(IconAnimationClip);
            IconAnim.clip = IconAnimationClip;
        }
        IconAnim.Play();
    }

    public void StopAnimate()
    {
        if (IconAnim == null || !Owner.ActiveInHierarchy)
            return;
        IconAnim.Rewind();
        IconAnim.Sample();
        IconAnim.Stop();
    }

    [Callable]
    public void OnClick() => ClickHandler?.Invoke();

    public void Remove() => Destroy(Owner);

    public void OnVisitModeChanged(bool visitMode) => Owner.Active = ShowOnVisitModel || !visitMode;

    /// <summary>Moves the bubble behind other screens, which cover the farm, and back again.</summary>
    public void OnLeaveMaiHUD(bool leave)
    {
        if (Get<WQUIFollowTarget>() is { } follower)
            follower.DepthSortZ = leave ? DepthBehindScreens : old_depth;
    }

    private void SetDepth() => OnLeaveMaiHUD(WQEngineNotifications.RaiseVisitedZaziZazu() || WQEngineNotifications.RaiseEnteredSuperMarket());

    private void ShowProgress()
    {
        if (ProgressBar == null || !ProgressBar.Owner.Active && isActiveProgress)
            return;
        ProgressBar.Owner.Show(ShowProgressBar);
        if (ProgressLabel != null)
            ProgressLabel.Owner.Show(ShowProgressLabel);
        var progress = Progress;
        ProgressBar.Value = MathF.Min(1f, progress);
        if (ProgressLabel != null && ProgressLabel.Owner.Active && shownSeconds != LeftSeconds)
        {
            shownSeconds = LeftSeconds;
            ProgressLabel.Text = ProgressStr;
        }
        if (progress < 1f)
            return;
        SetItemIcon(ReadyIconName);
        if (ReadyAnimationClip != null)
            IconAnimationClip = ReadyAnimationClip;
    }

    private void UpdateActive()
    {
        var isReady = IsReady();
        if (Icon != null)
            Icon.Owner.Active = !_hidePick && !IsSpokenFor;
        if (ProgressBar != null)
            ProgressBar.Owner.Active = !isReady && !_hidePick && !_forceHideProgressbar;
        // A bubble that is forced to hide its bar shows the parts of the other state instead.
        foreach (var part in thingsToHideWhenReady)
            part.Active = (!_hidePick && !isReady) ^ _forceHideProgressbar;
        foreach (var part in thingsToShowWhenReady)
            part.Active = !isEmotion && !IsSpokenFor && (isReady && !_hidePick) ^ _forceHideProgressbar;
        if (!isReady || isActiveProgress)
            return;
        isActiveProgress = true;
        CompleteProgressEvent?.Invoke(Owner);
    }
}
