namespace Shopvane;

public partial class NotificationManager
{
    /// <summary>The reminders that are merged with this one: others of its family that would follow too soon.</summary>
    private List<NotificationItem> GetAggregates(NotificationItem item)
    {
        var last = item.triggerTimeSeconds + TIER_COOL_DOWN_SECONDS[item.tier];
        return
        [
            .. _notificationItems.TakeWhile(other => other.triggerTimeSeconds <= last).Where(other =>
                other.tier == item.tier && other.aggregation == item.aggregation
                && (item.aggregation != NotificationAggregation.EventCraftReady || EventOf(item) is { } timedEvent && EventOf(other) == timedEvent)),
        ];
    }

    private static void AggregateNotification(NotificationItem item, List<NotificationItem> aggregates)
    {
        if (aggregates.Count > 0)
            item.triggerTimeSeconds = aggregates[^1].triggerTimeSeconds;
        List<string> others = [];
        foreach (var other in aggregates)
        {
            if (other.itemStringKey.Length == 0 || other.itemStringKey == item.itemStringKey || others.Contains(other.itemStringKey))
                continue;
            others.Add(other.itemStringKey);
            item.trackData += " " + other.trackData;
        }
        if (KeyOf(item) is not { } key)
            return;
        var tokens = new OrderedMap { ["item1"] = NameOf(item.itemStringKey) };
        if (others.Count > 0)
            tokens["item2"] = NameOf(others[0]);
        // Names of items begin with a small letter, as in the middle of a sentence.
        if (VLoc.T("App", key + (others.Count switch { 0 => "_one", 1 => "_two", _ => "_multi" }), tokens) is { Length: > 0 } text)
            item.message = char.ToUpperInvariant(text[0]) + text[1..];
    }

    private static object NameOf(string item) => VLoc.TK("Item", item + "_name");

    private static string? EventOf(NotificationItem item) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item.itemStringKey)?.forEventId;

    /// <summary>The texts of a family; null if it has none and keeps its message.</summary>
    private static string? KeyOf(NotificationItem item) => item.aggregation switch
    {
        NotificationAggregation.AdventureReady => "adventureReady",
        NotificationAggregation.EventCraftReady when EventOf(item) is { Length: > 0 } timedEvent && HasTexts(timedEvent + "_craftReady") =>
            timedEvent + "_craftReady",
        NotificationAggregation.CraftReady or NotificationAggregation.EventCraftReady => "craftReady",
        NotificationAggregation.CollectReady => "resourceReady",
        NotificationAggregation.BuildingReady => "buildingReady",
        _ => null,
    };

    private static bool HasTexts(string key) => VLoc.Exists("App", key + "_one") && VLoc.Exists("App", key + "_two") && VLoc.Exists("App", key + "_multi");
}
