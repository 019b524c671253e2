namespace Shopvane;

/// <summary>Keeps at most one <see cref="PickWindow"/> open. A tap elsewhere closes it.</summary>
public class PickWindowManager : Component, IGestureListener
{
    private const float OpenSeconds = 0.18f;

    public SceneObject? PickWindowTemplate;

    private PickWindow? _pickWindow;
    private bool _uiFrozen, _playState = true;

    public static PickWindowManager? Instance { get; private set; }

    /// <summary>The object of the open window.</summary>
    public SceneObject? pickUIElement { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(PickWindowManager))
            Instance = this;
    }

    public override void Start()
    {
        WQEngineNotifications.UIFrozen += OnFrozen;
        WQEngineNotifications.PlayState += OnPlayState;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.UIFrozen -= OnFrozen;
        WQEngineNotifications.PlayState -= OnPlayState;
    }

    /// <summary>Closes the window when a menu of the HUD takes its place.</summary>
    public override void Update()
    {
        if (_pickWindow != null && Fold.Current is not null)
            ShutdownPickWindow();
    }

    public PickWindow? Create(SceneObject? contentObject, SceneObject followObject, float followOffset) =>
        Create(contentObject, followObject, followOffset, PickWindowTemplate);

    /// <summary>Opens a window over an object. Null while the player is busy elsewhere.</summary>
    public PickWindow? Create(SceneObject? contentObject, SceneObject followObject, float followOffset, SceneObject? template)
    {
        Forget();
        var isBusy = (_uiFrozen || !_playState)
            && !WQGameManager.VisitMode
            && WQGameStateManager.Instance.Alive()?.CurrentState is not ForcedQuestFlowState;
        if (isBusy || template == null)
            return null;
        pickUIElement = WQUIManager.Instance?.CreateUIElement(template);
        _pickWindow = pickUIElement.Alive()?.Get<PickWindow>();
        if (_pickWindow == null)
            return null;
        BouncyArrow.HideBehind(_pickWindow);
        if (_pickWindow.Get<WQUIFollowTarget>() is { } follower)
            (follower.Offset, follower.Target, follower.UIOffset) = (Vector3.Zero, followObject, followOffset);
        _pickWindow.ResizeBG(contentObject);
        if (_pickWindow.TweenLocation.Alive() is { } growing)
        {
            growing.LocalScale = new Vector3(0.01f);
            Tween.Scale(growing, Vector3.One, OpenSeconds).With(Ease.OutBack).InRealTime();
        }
        return _pickWindow;
    }

    /// <summary>Introduces somebody whom the player meets for the first time; false while that is not possible.</summary>
    /// <param name="flagName">The flag that is set when the player goes on.</param>
    /// <param name="callback">What comes next.</param>
    public bool CreateFirstTimePickWindow(
        SceneObject transform, string itemName, string itemDescription, string flagName, Action callback, string? iconName = null)
    {
        if (WQAssetManager.Load<SceneObject>("uiprefabfolder/PickWindowFirstTime") is not { } template)
            return false;
        var content = Instantiate(template);
        if (Create(content, transform, 0f) == null)
        {
            Destroy(content);
            return false;
        }
        content.Get<FirstTimeIntroDialog>()?.Setup(itemName, itemDescription, iconName, flagName, callback);
        return true;
    }

    /// <summary>Closes the window. False when none was open.</summary>
    public bool ShutdownPickWindow()
    {
        if (_pickWindow == null)
            return false;
        _pickWindow.DismissAction?.Invoke();
        Forget();
        return true;
    }

    public bool IsPickWindowOpen() => _pickWindow != null;

    public PickWindow? currentWindow() => _pickWindow;

    /// <summary>A tap that closes a window does nothing else.</summary>
    public bool HandleGesture(WQGestureEvent gesture) => gesture is WQTapEvent && ShutdownPickWindow();

    private void Forget()
    {
        if (pickUIElement != null)
            Destroy(pickUIElement);
        (_pickWindow, pickUIElement) = (null, null);
    }

    private void OnFrozen(bool frozen)
    {
        _uiFrozen = frozen;
        ShutdownPickWindow();
    }

    private void OnPlayState(bool enabled)
    {
        _playState = enabled;
        if (!enabled)
            ShutdownPickWindow();
    }
}
