namespace Shopvane;

/// <summary>The small text bubble beside what the player touches. There is only one, and it disappears by itself.</summary>
public class WQTooltip : Component
{
    private const float FromEdge = 8f;

    private static WQTooltip? _currentActiveTooltip;

    public Label? Label;

    /// <summary>The distance from the target, in UI units.</summary>
    public Vector3 offset;

    public bool Fade = true;
    public float Speed = 10f;
    public bool autoDismiss = true;
    public float autoDismissInterval = 2f;

    private SceneObject? _targetObject;
    private List<Widget> _widgets = [];
    private float _lerpCurrent, _lerpTarget, _timeElapsed;
    private bool _hideCalled;

    public static bool IsShown => _currentActiveTooltip != null;

    public string Description
    {
        get => Label.Alive()?.Text ?? "";
        set => Label.Write(value);
    }

    public SceneObject? Target
    {
        get => _targetObject;
        set => _targetObject = value;
    }

    public static WQTooltip? AddTooltip(SceneObject? target, WQTooltip? template, string text)
    {
        if (target == null || template == null)
            return null;
        if (_currentActiveTooltip is { } current && current != null)
        {
            if (current.Description == text && current.Target == target)
            {
                current.Show();
                return current;
            }
            current.End();
        }
        _currentActiveTooltip = WQUIManager.Instance?.CreateUIElement<WQTooltip>(template.Owner);
        if (_currentActiveTooltip != null)
            (_currentActiveTooltip.Description, _currentActiveTooltip.Target) = (text, target);
        return _currentActiveTooltip;
    }

    public static void DismissAllTooltips()
    {
        if (_currentActiveTooltip != null)
            _currentActiveTooltip.Hide();
    }

    public override void Awake()
    {
        _widgets = Owner.GetAllInChildren<Widget>(includeInactive: true);
        SetAlpha(0f);
    }

    public override void Start()
    {
        Owner.LocalScale = Vector3.One;
        Show();
    }

    public void Show()
    {
        (_timeElapsed, _hideCalled) = (0f, false);
        if (!Fade)
        {
            SetAlpha(1f);
        }
        else if (_lerpTarget != 1f)
        {
            SetAlpha(0f);
            _lerpTarget = 1f;
        }
    }

    public void Hide()
    {
        if (_hideCalled)
            return;
        _hideCalled = true;
        if (Fade)
            _lerpTarget = 0f;
        else
            SetAlpha(0f);
    }

    public override void Update()
    {
        if (!Fade)
            return;
        var dt = Clock.UnscaledDelta;
        if (_lerpCurrent != _lerpTarget)
        {
            _lerpCurrent = Maths.Lerp(_lerpCurrent, _lerpTarget, Maths.PartGone(Speed, dt));
            if (MathF.Abs(_lerpCurrent - _lerpTarget) < 0.001f)
                _lerpCurrent = _lerpTarget;
            SetAlpha(_lerpCurrent * _lerpCurrent);
        }
        Owner.LocalScale = new Vector3(1.5f - 0.5f * _lerpCurrent);
        if (!autoDismiss)
            return;
        // The next touch may be meant for what is below it.
        var isPassed = _timeElapsed > 0f && Pointer.WentDown;
        _timeElapsed += dt;
        if (isPassed || _timeElapsed > autoDismissInterval)
            Hide();
    }

    public override void LateUpdate()
    {
        if (_targetObject == null)
            return;
        Owner.Position = PlaceOf(_targetObject) + (offset - new Vector3(0f, 0f, 20f)) * UIRoot.Unit;
        // Near the window's edge the bubble moves inwards, so that all of it can be read.
        if (!WQTouchManager.IsOnInterface(_targetObject) && Owner.Find("Picture") is { } body)
        {
            var room = MathF.Max(0f, (Screen.UnitWidth - body.LocalScale.X) / 2f - FromEdge);
            Owner.LocalPosition = Owner.LocalPosition with { X = Math.Clamp(Owner.LocalPosition.X, -room, room) };
        }
    }

    /// <summary>Where the target is seen. For somebody on the farm, whom another camera shows, that is above the head.</summary>
    private Vector3 PlaceOf(SceneObject target)
    {
        if (WQTouchManager.IsOnInterface(target) || Camera.Showing(target.Layer) is not { } world || Camera.Showing(Owner.Layer) is not { } here)
            return target.Position;
        var head = target.Get<Collider>().Alive()?.WorldBounds is { } body ? body.Center with { Y = body.Max.Y } : target.Position;
        return here.ViewportToWorld(world.WorldToViewport(head)) with { Z = 0f };
    }

    private void SetAlpha(float value)
    {
        foreach (var widget in _widgets)
            widget.Alpha = value;
        if (value == 0f && _hideCalled)
            End();
    }

    private void End()
    {
        if (ReferenceEquals(_currentActiveTooltip, this))
            _currentActiveTooltip = null;
        Destroy(Owner);
    }
}
