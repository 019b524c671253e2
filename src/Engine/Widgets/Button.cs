using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Answers a click with a bound call, and shows that it is pressed: a little smaller and darker.</summary>
public class Button : Component
{
    private const float PressSeconds = 0.08f, ReleaseSeconds = 0.2f, ShakeSeconds = 0.3f;
    private static readonly Color PressedTint = Color.Parse("#DBDBDB");

    /// <summary>The call that a template binds.</summary>
    public Callback? click;

    /// <summary>What moves when pressed; the button's own object if empty.</summary>
    public SceneObject? look;

    /// <summary>
    /// Whether it only takes a press after a pause. For what pays or gives something up: a child who hits everything in turn would agree to it.
    /// </summary>
    public bool needsPause;

    [Authored]
    private bool usable = true;

    // The look before the button was pressed.
    private readonly List<(Sprite Sprite, Color Color)> colors = [];
    private Vector3 scale;
    private bool isDown;
    private Tween? release, shake;

    /// <summary>The one handler that code sets; a new one replaces it.</summary>
    public Action? OnClicked { get; set; }

    /// <summary>A button that cannot be used is grey and takes no clicks.</summary>
    public bool IsUsable
    {
        get => usable;
        set
        {
            usable = value;
            foreach (var sprite in Look.GetAllInChildren<Sprite>(includeInactive: true))
                sprite.gray = !usable;
            foreach (var label in Look.GetAllInChildren<Label>(includeInactive: true))
                label.gray = !usable;
        }
    }

    /// <summary>The button whose click is being handled.</summary>
    public static Button? Clicked { get; private set; }

    /// <summary>When the button got its current action, in real time.</summary>
    public double Since { get; private set; }

    private SceneObject Look => look ?? Owner;

    public override void Awake()
    {
        scale = Look.LocalScale;
        if (!usable)
            IsUsable = false;
    }

    public override void OnEnable() => Renew();

    /// <summary>Call this when the button's action changes. Quick presses that were meant for the old action then have no effect.</summary>
    public void Renew() => Since = Clock.RealTime;

    public override void Start()
    {
        if (GetInParents<DraggablePanel>() != null && !Owner.Components.Any(static part => part.Kind.IsCallable("OnDrag")))
            Owner.Add<DragContent>();
    }

    public override void OnDisable()
    {
        if (isDown)
            Show(pressed: false);
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        if (usable || !pressed)
            Show(pressed);
    }

    [Callable]
    public void OnClick()
    {
        if (!usable)
        {
            ShakeHead();
        }
        else if (Enabled)
        {
            Clicked = this;
            try
            {
                click?.Invoke();
                OnClicked?.Invoke();
            }
            finally
            {
                Clicked = null;
            }
        }
    }

    /// <summary>Shows that a tap on this button does nothing.</summary>
    internal void ShakeHead()
    {
        if (shake is { IsRunning: true })
            return;
        var upright = Look.LocalEuler;
        shake = Tween.Value(static () => 0f, Turn, 1f, ShakeSeconds, Look).With(Ease.Linear).InRealTime();

        void Turn(float t) => Look.LocalEuler = upright with { Z = upright.Z + 5f * (1f - t) * MathF.Sin(t * MathF.Tau * 2f) };
    }

    private void Show(bool pressed)
    {
        if (isDown == pressed)
            return;
        isDown = pressed;
        if (pressed)
        {
            release?.Complete();
            scale = Look.LocalScale;
            foreach (var sprite in Look.GetAllInChildren<Sprite>())
            {
                colors.Add((sprite, sprite.color));
                sprite.color *= PressedTint;
            }
            Tween.Scale(Look, scale * new Vector3(0.93f, 0.93f, 1f), PressSeconds).InRealTime();
        }
        else
        {
            foreach (var (sprite, color) in colors)
                sprite.color = color.WithAlpha(sprite.color.A);
            colors.Clear();
            release = Tween.Scale(Look, scale, ReleaseSeconds).With(Ease.OutBack).InRealTime();
        }
    }
}
