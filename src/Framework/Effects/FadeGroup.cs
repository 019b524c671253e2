namespace Shopvane;

/// <summary>Fades everything below its object. A group inside another one fades with it.</summary>
public class FadeGroup : DrawGroup
{
    private static readonly PerRun<Dictionary<Widget, float>> OwnAlphas = new(static () => []);

    /// <summary>The opacity that animation clips set.</summary>
    public float AnimatedAlpha = 1f;

    /// <summary>The opacity that code sets.</summary>
    public float Alpha = 1f;

    public override float GroupAlpha => AnimatedAlpha * Alpha;

    /// <summary>Dims one widget, until <see cref="ClearAlpha"/>.</summary>
    public static void SetAlpha(Widget widget, float alpha)
    {
        if (!OwnAlphas.Value.TryGetValue(widget, out var own))
            OwnAlphas.Value[widget] = own = widget.Alpha;
        widget.Alpha = own * alpha;
    }

    public static void ClearAlpha()
    {
        foreach (var (widget, own) in OwnAlphas.Value)
            if (widget != null)
                widget.Alpha = own;
        OwnAlphas.Value.Clear();
    }
}
