namespace Shopvane;

public enum NotificationSubtype
{
    Adventure,
    Craft,
    Collect,
    Building,
    Reactivation,
    Others,

    /// <summary>Counts them.</summary>
    End,
}
