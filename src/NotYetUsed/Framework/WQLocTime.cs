namespace Shopvane;

/// <summary>Shows a fixed duration in the player's language.</summary>
public class WQLocTime : Component
{
    public int Seconds;

    public override void Awake()
    {
        if (VLoc.instance is not null)
            Localize();
    }

    public void Localize()
    {
        if (Get<Label>() is { } label)
            label.Text = WQTime.SecondsAsFormattedString(Seconds, int.MaxValue, "dhms%");
    }
}
