namespace Shopvane;

/// <summary>Reminders of one family are combined when they would come shortly after each other.</summary>
public enum NotificationAggregation
{
    AdventureReady,
    CraftReady,
    EventCraftReady,
    CollectReady,
    BuildingReady,
    EdictReady,
    None,
}
