namespace Shopvane;

/// <summary>Fades all that is shown below its object. A group within another fades with it.</summary>
public class FadeGroup : DrawGroup
{
    private static readonly PerRun<Dictionary<Widget, float>> OwnAlphas = new(static () => []);

    /// <summary>For clips.</summary>
    public float AnimatedAlpha = 1f;

    /// <summary>For code.</summary>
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
