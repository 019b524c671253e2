namespace QX.Vdk;

/// <summary>The client of the conversation service, which keeps what players say to each other.</summary>
public static class QXConversationManager
{
    /// <param name="meta">Data that features keep with the conversation.</param>
    /// <param name="subscribers">The players who belong to it from the start.</param>
    public static void Create(
        string? conversationId, string? qid = null, OrderedMap? meta = null, List<string>? subscribers = null,
        string? accessType = null, List<string>? permissions = null, string? version = null,
        string? apiTimeMS = null, string? networkCallTimeMS = null, QXConversationCallback? callback = null) =>
        CommonDaduCall("Conversation.create", new OrderedMap
        {
            ["id"] = conversationId ?? "",
            ["qid"] = Known(qid),
            ["meta"] = meta,
            ["subscribers"] = subscribers,
            ["accessType"] = Known(accessType),
            ["permissions"] = permissions,
            ["version"] = Known(version),
            ["debug"] = Debug(apiTimeMS, networkCallTimeMS),
        }, callback);

    /// <param name="filterAttributes">The parts that are wanted, such as "messages".</param>
    /// <param name="begin">The first message that is wanted.</param>
    public static void GetConversation(
        IReadOnlyList<string> conversationIds, string? qid = null,
        IReadOnlyList<string>? filterAttributes = null, IReadOnlyList<string>? filterQids = null,
        string? begin = null, string? end = null, string? limit = null, string? version = null,
        string? apiTimeMS = null, string? networkCallTimeMS = null, QXConversationCallback? callback = null) =>
        CommonDaduCall("Conversation.get", new OrderedMap
        {
            ["ids"] = conversationIds,
            ["qid"] = Known(qid),
            ["filters"] = Filters(filterAttributes, filterQids, begin, end, limit),
            ["version"] = Known(version),
            ["debug"] = Debug(apiTimeMS, networkCallTimeMS),
        }, callback);

    public static void Join(
        string conversationId, string? qid = null, OrderedMap? meta = null, List<string>? subscribers = null, string? accessType = null,
        IReadOnlyList<string>? filterAttributes = null, IReadOnlyList<string>? filterQids = null,
        string? begin = null, string? end = null, string? limit = null, string? version = null,
        string? apiTimeMS = null, string? networkCallTimeMS = null, QXConversationCallback? callback = null) =>
        CommonDaduCall("Conversation.join", new OrderedMap
        {
            ["id"] = conversationId,
            ["qid"] = Known(qid),
            ["meta"] = meta,
            ["subscribers"] = subscribers,
            ["accessType"] = Known(accessType),
            ["filters"] = Filters(filterAttributes, filterQids, begin, end, limit),
            ["version"] = Known(version),
            ["debug"] = Debug(apiTimeMS, networkCallTimeMS),
        }, callback);

    public static void Subscribe(
        string conversationId, string? qid = null, string? version = null,
        string? apiTimeMS = null, string? networkCallTimeMS = null, QXConversationCallback? callback = null) =>
        Manage("Conversation.subscribe", conversationId, qid, version, apiTimeMS, networkCallTimeMS, callback);

    public static void Unsubscribe(
        string conversationId, string? qid = null, string? version = null,
        string? apiTimeMS = null, string? networkCallTimeMS = null, QXConversationCallback? callback = null) =>
        Manage("Conversation.unsubscribe", conversationId, qid, version, apiTimeMS, networkCallTimeMS, callback);

    public static void RemoveConversation(
        string conversationId, string? qid = null, string? version = null,
        string? apiTimeMS = null, string? networkCallTimeMS = null, QXConversationCallback? callback = null) =>
        Manage("Conversation.remove", conversationId, qid, version, apiTimeMS, networkCallTimeMS, callback);

    /// <param name="meta">Data that goes along with the message, as JSON.</param>
    public static void AddMessageToConversation(
        string conversationId, string? message, string? qid, string? meta, bool useProfanityFiltering, QXConversationCallback? callback,
        string? apiTimeMS = null, string? networkCallTimeMS = null) =>
        CommonDaduCall("Conversation.message", new OrderedMap
        {
            ["id"] = conversationId,
            ["text"] = message ?? "",
            ["qid"] = Known(qid),
            ["meta"] = Known(meta),
            ["debug"] = Debug(apiTimeMS, networkCallTimeMS),
            ["profanityFilterLocales"] = useProfanityFiltering ? "all" : null,
        }, callback);

    public static void EditMessageMetaField(
        string conversationId, string messageId, string meta, string? qid, QXConversationCallback? callback,
        string? apiTimeMS = null, string? networkCallTimeMS = null) =>
        CommonDaduCall("Conversation.editMessage", new OrderedMap
        {
            ["id"] = conversationId,
            ["messageID"] = messageId,
            ["meta"] = meta,
            ["qid"] = Known(qid),
            ["debug"] = Debug(apiTimeMS, networkCallTimeMS),
        }, callback);

    /// <summary>All conversations of a player.</summary>
    public static void GetConversationInfoList(string qid, QXConversationCallback? callback) =>
        CommonDaduCall("Conversation.getConversationInfoList", new OrderedMap { ["qid"] = qid }, callback);

    public static void MarkRead(string conversationId, string messageId, QXConversationCallback? callback) =>
        CommonDaduCall("Conversation.markRead", new OrderedMap { ["id"] = conversationId, ["messageID"] = messageId }, callback);

    public static void RemoveMessage(string conversationId, string message, QXConversationCallback? callback) =>
        CommonDaduCall("Conversation.removeMessage", new OrderedMap { ["id"] = conversationId, ["messageID"] = message }, callback);

    public static void HideUser(string conversationId, string offensiveQid, QXConversationCallback? callback) =>
        CommonDaduCall("Conversation.hideUsers", new OrderedMap { ["id"] = conversationId, ["offensiveQIDs"] = offensiveQid }, callback);

    public static void ShowUser(string conversationId, string offensiveQid, QXConversationCallback? callback) =>
        CommonDaduCall("Conversation.showUsers", new OrderedMap { ["id"] = conversationId, ["offensiveQIDs"] = offensiveQid }, callback);

    public static void ReportMessage(string conversationId, string messageId, string? reason, QXConversationCallback? callback) =>
        Report("Conversation.reportMessage", conversationId, "messageID", messageId, reason, callback);

    public static void ReportUser(string conversationId, string offensiveQid, string? reason, QXConversationCallback? callback) =>
        Report("Conversation.reportUsers", conversationId, "offensiveQIDs", offensiveQid, reason, callback);

    private static void Report(string method, string conversationId, string key, string value, string? reason, QXConversationCallback? callback) =>
        CommonDaduCall(method, new OrderedMap
        {
            ["id"] = conversationId,
            [key] = value,
            ["categoryCodes"] = new List<int> { 0 },
            ["reason"] = reason,
        }, callback);

    private static void Manage(
        string method, string conversationId, string? qid, string? version, string? apiTimeMS, string? networkCallTimeMS, QXConversationCallback? callback) =>
        CommonDaduCall(method, new OrderedMap
        {
            ["id"] = conversationId,
            ["qid"] = Known(qid),
            ["version"] = Known(version),
            ["debug"] = Debug(apiTimeMS, networkCallTimeMS),
        }, callback);

    private static void CommonDaduCall(string method, OrderedMap arguments, QXConversationCallback? callback) =>
        DaduClientV2.Singleton.CallImmediate(method, arguments.WithoutNulls(), response =>
            callback?.Invoke(response.Error ? null : response.Data as OrderedMap, response.Error ? response.ErrorMessage ?? "" : null));

    private static string? Known(string? text) => string.IsNullOrEmpty(text) ? null : text;

    private static OrderedMap? Debug(string? apiTimeMS, string? networkCallTimeMS) =>
        Group(new OrderedMap { ["apiTimeMS"] = Known(apiTimeMS), ["networkCallTimeMS"] = Known(networkCallTimeMS) });

    private static OrderedMap? Filters(IReadOnlyList<string>? attributes, IReadOnlyList<string>? qids, string? begin, string? end, string? limit) =>
        Group(new OrderedMap
        {
            ["attrs"] = attributes,
            ["qids"] = qids,
            ["range"] = Group(new OrderedMap { ["begin"] = Known(begin), ["end"] = Known(end), ["limit"] = Known(limit) }),
        });

    /// <summary>Null when the map has no values, so that it is left out.</summary>
    private static OrderedMap? Group(OrderedMap map) => map.WithoutNulls() is { Count: > 0 } known ? known : null;
}
