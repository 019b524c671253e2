namespace Shopvane;

/// <summary>Reminders of one family become one when they would come shortly after each other.</summary>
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
