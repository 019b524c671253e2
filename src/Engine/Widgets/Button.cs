using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Answers a click with a bound call, and shows that it is pressed: a little smaller and darker.</summary>
public class Button : Component
{
    private const float PressSeconds = 0.08f;
    private static readonly Color PressedTint = Color.Parse("#DBDBDB");

    /// <summary>The call that a template binds.</summary>
    public Callback? click;

    /// <summary>What moves when pressed; the button's own object if empty.</summary>
    public SceneObject? look;

    [Authored]
    private bool usable = true;

    // What pressing changes, as it was before.
    private readonly List<(Sprite Sprite, Color Color)> colors = [];
    private Vector3 scale;
    private bool isDown;

    /// <summary>The one handler that code sets; a new one replaces it.</summary>
    public Action? OnClicked { get; set; }

    /// <summary>A button that cannot be used is grey and takes no clicks.</summary>
    public bool IsUsable
    {
        get => usable;
        set
        {
            usable = value;
            foreach (var sprite in Look.GetAllInChildren<Sprite>(true))
                sprite.gray = !usable;
        }
    }

    private SceneObject Look => look ?? Owner;

    public override void Awake()
    {
        scale = Look.LocalScale;
        if (!usable)
            IsUsable = false;
    }

    public override void OnDisable()
    {
        if (isDown)
            Show(false);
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
        if (!usable || !Enabled)
            return;
        click?.Invoke();
        OnClicked?.Invoke();
    }

    private void Show(bool pressed)
    {
        if (isDown == pressed)
            return;
        isDown = pressed;
        if (pressed)
        {
            scale = Look.LocalScale;
            foreach (var sprite in Look.GetAllInChildren<Sprite>())
            {
                colors.Add((sprite, sprite.color));
                sprite.color *= PressedTint;
            }
        }
        else
        {
            foreach (var (sprite, color) in colors)
                sprite.color = color.WithAlpha(sprite.color.A);
            colors.Clear();
        }
        Tween.Scale(Look, pressed ? scale * new Vector3(0.95f, 0.95f, 1f) : scale, PressSeconds).InRealTime();
    }
}
