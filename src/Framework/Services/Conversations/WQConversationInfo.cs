using System.Globalization;

namespace Shopvane;

/// <summary>A conversation with other players. There is only one object for each id.</summary>
public sealed partial class WQConversationInfo
{
    private static readonly PerRun<Dictionary<string, WQConversationInfo>> conversations = new(static () => []);

    private int subscribedRefCount;

    /// <summary>The players whose messages are hidden; null until the service has told.</summary>
    private HashSet<string>? hiddenChatPlayerIds;

    public delegate void ConversationMessageReceived(WQConversationMessage message);

    /// <summary>Raised when somebody has just written something.</summary>
    public static event ConversationMessageReceived? OnConversationMessageReceived;

    private WQConversationInfo(string id) => Id = id;

    public string Id { get; }

    /// <summary>The game to which it belongs; null until the player has joined.</summary>
    public string? GameId { get; private set; }

    public long SnId { get; private set; }

    public string? Creator { get; private set; }

    public double CreationTime { get; private set; }

    public double ModifiedTime { get; private set; }

    public Dictionary<string, double> Subscribers { get; } = [];

    public long MarkedReadMessageID { get; private set; }

    public List<WQConversationMessage> ReceivedMessages { get; } = [];

    public bool AllowMessagesFromAnyGame { get; set; }

    public bool IsSubscribed => subscribedRefCount > 0;

    private static string Qid => WQConversationManager.ConversationCompatibleUserId;

    public static WQConversationInfo Get(string id)
    {
        if (!conversations.Value.TryGetValue(id, out var conversation))
            conversations.Value[id] = conversation = new WQConversationInfo(id);
        return conversation;
    }

    public static void RaiseConversationMessageReceived(WQConversationMessage message) => OnConversationMessageReceived?.Invoke(message);

    /// <summary>Adds a message that was just written.</summary>
    public static void VoomMessageReceived(WQConversationMessage message)
    {
        var conversation = Get(message.ConversationID!);
        if (!conversation.Takes(message))
            return;
        conversation.ReceivedMessages.Add(message);
        RaiseConversationMessageReceived(message);
    }

    /// <summary>The number of unread messages from others, without hidden players.</summary>
    public int GetNewMessageCount() => ReceivedMessages.Count(message =>
        message.MessageID > MarkedReadMessageID && message.FromQid != Qid && !ArePlayerIdMessagesHidden(message.FromQid ?? ""));

    public bool ArePlayerIdMessagesHidden(string playerId) => hiddenChatPlayerIds?.Contains(playerId) == true;

    public void LoadJSON(OrderedMap json)
    {
        SnId = QXUtil.GetOrDefault(json, "snid", 0L);
        GameId = DataModelHelpers.Text(json, "gameID");
        foreach (var subscriber in QXUtil.GetDictionary(json, "subscribers") ?? [])
            Subscribers[subscriber.Key] = Convert.ToDouble(subscriber.Value, CultureInfo.InvariantCulture);
        Creator = DataModelHelpers.Text(json, "creator");
        CreationTime = QXUtil.GetOrDefault(json, "creationTime", 0.0);
        ModifiedTime = QXUtil.GetOrDefault(json, "modifiedTime", 0.0);
    }

    private bool Takes(WQConversationMessage message) => AllowMessagesFromAnyGame || message.AppID == GameId;
}
