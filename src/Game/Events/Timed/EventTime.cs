namespace Shopvane;

/// <summary>How long an event still takes, on its last day in red and to the second. After its end, how long prizes can be collected.</summary>
public class EventTime : Component, IWQEventUI
{
    private static readonly Color Soon = Color.Parse("#C0392F");

    public Label label;

    private WQEvent? timedEvent;
    private Color usual;

    public override void Attached() => usual = label.color;

    public void Setup(WQEvent currentEvent)
    {
        timedEvent = currentEvent;
        Update();
    }

    public override void Update()
    {
        if (timedEvent == null)
            return;
        var left = timedEvent.IsTimeOver() ? timedEvent.GetCollectRewardTimeLeft() : (int)(timedEvent.endTime - WQTime.CurrentUnix());
        label.color = left <= WQTime.DAY ? Soon : usual;
        label.Text = WQTime.SecondsAsFormattedString(left, left <= WQTime.DAY ? 3 : 2).Trim();
    }
}
