namespace Shopvane;

/// <summary>One day of a month's gift.</summary>
public class GiftDayMark : Component
{
    public SceneObject tick;

    /// <summary>Shines while this day's share waits.</summary>
    public SceneObject today;
}
