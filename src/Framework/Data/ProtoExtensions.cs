using System.Globalization;
using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>The texts about a record, found by keys that are made from its id.</summary>
public static class ProtoExtensions
{
    public static string? GetHintText(this ProtoData protoData, OrderedMap? replacements = null) => VLoc.T("Hint", protoData.id + "_hint", replacements);

    public static string? GetItemDescription(this ProtoData protoData, OrderedMap? replacements = null) =>
        VLoc.T("Item", protoData.id + "_description", replacements);

    /// <param name="protoData">The record whose name is wanted.</param>
    /// <param name="count">The number of things that the text speaks of.</param>
    public static string? GetItemName(this ProtoData protoData, int count = VLoc.NO_COUNT) => Friendly(protoData.id + "_name", count);

    /// <summary>The name as it stands alone: "Wheat", while a text says "12 wheat".</summary>
    public static string GetItemTitle(this ProtoData protoData) =>
        protoData.GetItemName() is { Length: > 0 } name ? char.ToUpper(name[0], CultureInfo.CurrentCulture) + name[1..] : "";

    public static string? GetItemShortName(this ProtoData protoData)
    {
        var key = protoData.id + "_shortName";
        return VLoc.Exists("Item", key) ? Friendly(key) : protoData.GetItemName();
    }

    /// <summary>The name with its gender and number, for use inside other texts.</summary>
    public static object GetItemNameToken(this ProtoData protoData, int count = VLoc.NO_COUNT) =>
        protoData is ProtoHero hero
            ? VLoc.TN(hero.GetItemName() ?? "", hero.gender ?? VLoc.DEFAULT_GENDER)
            : VLoc.TK("Item", protoData.id + "_name", "", count);

    /// <summary>The description for a context, such as a shop, or else the usual one.</summary>
    public static string? GetItemTooltip(this ProtoData protoData, string? context = null, OrderedMap? replacements = null)
    {
        if (!string.IsNullOrEmpty(context)
            && VLoc.T("Item", protoData.id + "_description_" + context, replacements) is { } text && !text.StartsWith('['))
            return text;
        return protoData.GetItemDescription(replacements);
    }

    public static string? GetMarketingTitle(this ProtoMarketingPopup protoItem, OrderedMap? replacements = null) =>
        VLoc.T("Marketing", protoItem.id + "_title", replacements);

    public static string? GetMarketingBody(this ProtoMarketingPopup protoItem, OrderedMap? replacements = null) =>
        VLoc.T("Marketing", protoItem.id + "_body", replacements);

    /// <summary>The text on its button.</summary>
    public static string? GetMarketingActionText(this ProtoMarketingPopup protoItem, OrderedMap? replacements = null) =>
        VLoc.T("Marketing", protoItem.id + "_actiontext", replacements);

    public static string? GetQuestName(this ProtoData protoData, OrderedMap? replacements = null) => Quest(protoData.id + "_name", replacements);

    public static string? GetQuestDescription(this ProtoData protoData, OrderedMap? replacements = null) =>
        Quest(protoData.id + "_description", replacements);

    public static string? GetQuestIntroName(this ProtoData protoData, OrderedMap? replacements = null) => Quest(protoData.id + "_introname", replacements);

    public static string? GetQuestIntroDescription(this ProtoData protoData, OrderedMap? replacements = null) =>
        Quest(protoData.id + "_introdescription", replacements);

    public static string? GetQuestOutroDescription(this ProtoData protoData, OrderedMap? replacements = null) =>
        Quest(protoData.id + "_completionText", replacements);

    public static string? GetQuestLineName(this ProtoQuest protoItem, OrderedMap? replacements = null) =>
        Quest(protoItem.questLine + "_questLineName", replacements);

    public static string? GetQuestTaskDescription(this ProtoQuestTask protoData, int taskIndex, OrderedMap? replacements = null) =>
        Quest($"{protoData.quest}_task{taskIndex}", replacements);

    public static string? GetQuestTaskHint(this ProtoQuestTask protoData, int taskIndex, OrderedMap? replacements = null) =>
        Quest($"{protoData.quest}_task{taskIndex}_hint", replacements);

    private static string? Quest(string key, OrderedMap? replacements) => VLoc.T("Quest", key, replacements);

    private static string? Friendly(string key, int count = VLoc.NO_COUNT) =>
        VLoc.T("App", "ItemNameToFriendlyItemName", new OrderedMap { ["itemName"] = VLoc.TK("Item", key, count: count) });
}
