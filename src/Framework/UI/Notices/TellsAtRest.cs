namespace Shopvane;

/// <summary>Tells what something is while the mouse rests on it.</summary>
public abstract class TellsAtRest : Component
{
    /// <summary>Seconds that the mouse has to rest, so that nothing is shown when it only passes.</summary>
    private const float RestSeconds = 0.35f;

    private Tween? rest;
    private WQTooltip? words;

    public override void OnDisable() => OnHover(inside: false);

    [Callable]
    public void OnHover(bool inside)
    {
        rest?.Kill();
        rest = inside ? Tween.Pause(RestSeconds, this).InRealTime().Then(Tell) : null;
        if (!inside)
            Hide();
    }

    protected void Tell() => words = Say();

    /// <returns>The tooltip; null when there is nothing to say.</returns>
    protected abstract WQTooltip? Say();

    protected void Hide()
    {
        if (words != null)
            words.Hide();
        words = null;
    }
}
