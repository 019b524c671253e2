namespace Shopvane;

public enum NotificationSubtype
{
    Adventure,
    Craft,
    Collect,
    Building,
    Reactivation,
    Others,

    /// <summary>The number of subtypes.</summary>
    End,
}
