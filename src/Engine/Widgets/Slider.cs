namespace Shopvane.Engine;

/// <summary>A bar with a value from 0 to 1. The player can set it if there is a collider. Handlers are called whenever it is set, even by code.</summary>
public class Slider : Component
{
    [Authored]
    private float value;

    /// <summary>Stretched to the value; its object's pivot is left.</summary>
    public Sprite? bar;

    /// <summary>Moved along the bar.</summary>
    public SceneObject? knob;

    /// <summary>The bar's width when full, in UI units.</summary>
    public float width = 100f;

    /// <summary>The bar is never drawn narrower, so that its round ends stay round.</summary>
    public float leastWidth = 16f;

    /// <summary>How much of the bar's beginning is hidden under something else. The value only counts from there on.</summary>
    public float covered;

    /// <summary>How many positions there are from 0 to 1; 0 allows any.</summary>
    public int steps;

    public Callback? change;

    public Action<float>? OnChanged { get; set; }

    public float Value
    {
        get => value;
        set
        {
            this.value = Maths.Clamp01(steps > 1 ? MathF.Round(value * (steps - 1)) / (steps - 1) : value);
            Show();
            change?.Invoke(this.value);
            OnChanged?.Invoke(this.value);
        }
    }

    public override void Awake() => Show();

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
            Follow();
    }

    [Callable]
    public void OnDrag() => Follow();

    private void Follow()
    {
        if (Pointer.PlaceIn(Owner) is not { } point)
            return;
        var start = bar != null ? bar.Owner.LocalPosition.X : -width / 2f;
        Value = (point.X - start - covered) / (width - covered);
    }

    private void Show()
    {
        var length = covered + (width - covered) * value;
        if (bar != null)
        {
            bar.Owner.Active = value > 0f;
            bar.Owner.LocalScale = bar.Owner.LocalScale with { X = MathF.Max(leastWidth, length) };
        }
        if (knob != null)
            knob.LocalPosition = knob.LocalPosition with { X = (bar != null ? bar.Owner.LocalPosition.X : -width / 2f) + length };
    }
}
