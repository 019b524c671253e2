namespace Shopvane;

/// <summary>Counts the taps on something in the world, and leaves them to whatever else listens.</summary>
public sealed class TapLogStat : WQTouchBehavior
{
    public string Counter = "";

    public string Kingdom = StatManager.kUnspecifiedFieldValue, Phylum = StatManager.kUnspecifiedFieldValue;
    public string Class = StatManager.kUnspecifiedFieldValue, Family = StatManager.kUnspecifiedFieldValue, Genus = StatManager.kUnspecifiedFieldValue;

    public override bool OnTap()
    {
        if (Counter.Length > 0)
            StatManager.TrackCount(Counter, Kingdom, Phylum, Class, Family, Genus);
        return false;
    }
}
