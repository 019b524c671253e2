namespace Shopvane;

/// <summary>How a task's filters match what happened. An empty one takes everything.</summary>
internal static class QuestFilterExtensions
{
    public static bool IsOpenOr(this string? filter, string? id) => string.IsNullOrEmpty(filter) || filter == id;

    /// <summary>A filter may also name the group that the thing belongs to in the build store.</summary>
    public static bool IsOpenOrHolds(this string? filter, string? id) =>
        filter.IsOpenOr(id) || WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id) is { } item && item.groupName == filter;
}
