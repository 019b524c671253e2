namespace Shopvane;

/// <summary>Takes the colours out of the world, and leaves gray or the brown of old photographs.</summary>
public class GrayscaleEffect : Component
{
    [Authored]
    private bool _Sepia;

    private float _Amount;
    private Tween? _Tweener;

    /// <summary>From 0 for all colours to 1 for none.</summary>
    [Runtime]
    public float Amount
    {
        get => _Amount;
        set
        {
            _Amount = value;
            Enabled = value > 0f;
            var strength = Maths.Clamp01(value);
            if (Get<Camera>() is { } camera)
                camera.effect = _Sepia ? new ColorEffect(0f, strength, Color.Clear) : new ColorEffect(strength, 0f, Color.Clear);
        }
    }

    public static void Begin(float target, float time)
    {
        if (Apply() is not { } effect)
            return;
        effect._Tweener?.Kill();
        effect._Tweener = Tween.Value(() => effect.Amount, value => effect.Amount = value, target, time, effect);
    }

    public static void Set(float value)
    {
        if (Apply() is not { } effect)
            return;
        effect._Tweener?.Kill();
        effect.Amount = value;
    }

    private static GrayscaleEffect? Apply() => Camera.Main?.Owner.GetOrAdd<GrayscaleEffect>();
}
