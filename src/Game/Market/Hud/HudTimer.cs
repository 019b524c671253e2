namespace Shopvane;

/// <summary>Counts down to something; hidden while there is nothing to wait for.</summary>
public abstract class HudTimer : Component
{
    private long shown = -1;

    public Label label;

    /// <summary>A text of the language table around the time.</summary>
    public string key = "";

    /// <summary>In Unix seconds.</summary>
    protected abstract long End { get; }

    public override void Update()
    {
        var left = Math.Max(0, End - WQTime.CurrentUnix());
        if (left == shown)
            return;
        shown = left;
        label.Owner.Active = left > 0;
        var time = WQTime.SecondsAsFormattedString((int)left, 2);
        label.Text = key.Length == 0 ? time : GameText.Of(key, time);
    }
}
