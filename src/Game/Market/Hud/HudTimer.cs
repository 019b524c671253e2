namespace Shopvane;

/// <summary>Counts down to something; hidden while there is nothing to wait for.</summary>
public abstract class HudTimer : Component
{
    private long shown = -1;

    public Label label;

    /// <summary>In Unix seconds.</summary>
    protected abstract long End { get; }

    public override void Update()
    {
        var left = Math.Max(0, End - WQTime.CurrentUnix());
        if (left == shown)
            return;
        shown = left;
        label.Owner.Active = left > 0;
        label.Text = WQTime.SecondsAsFormattedString((int)left, 2);
    }
}
