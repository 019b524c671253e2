namespace Shopvane;

/// <summary>The mark for one day of the month card.</summary>
public class GiftDayMark : Component
{
    public SceneObject tick;

    /// <summary>Shown while this day's gift waits to be collected.</summary>
    public SceneObject today;
}
