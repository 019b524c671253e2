namespace Shopvane;

/// <summary>A clock over the place of a merchant who is away.</summary>
public class AwaySign : Component
{
    public Label time;

    private Func<long> end = static () => 0;
    private int shownSeconds = -1;

    private int SecondsLeft => (int)Math.Max(0, end() - WQTime.CurrentUnix());

    /// <summary>Seconds until the merchant of a place is back; 0 for one who is there.</summary>
    public static int SecondsAt(SceneObject? place) =>
        place?.GetInChildren<AwaySign>(includeInactive: true) is { Owner.Active: true } sign ? sign.SecondsLeft : 0;

    /// <param name="isAway">Whether to show the clock.</param>
    /// <param name="returns">Gives the time when the merchant is back, in Unix seconds. It may change.</param>
    public void Show(bool isAway, Func<long> returns)
    {
        end = returns;
        Owner.Active = isAway;
    }

    public override void Update()
    {
        var left = SecondsLeft;
        if (left == shownSeconds)
            return;
        shownSeconds = left;
        time.Text = WQTime.SecondsAsFormattedString(left, 2);
    }
}
