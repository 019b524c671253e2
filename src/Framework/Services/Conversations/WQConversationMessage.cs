using System.Globalization;

namespace Shopvane;

/// <summary>A message of a conversation.</summary>
public class WQConversationMessage
{
    private static readonly Dictionary<string, MessageVisibility> Words = new()
    {
        ["messageHidden"] = MessageVisibility.MessageHidden,
        ["messageBlocked"] = MessageVisibility.MessageBlocked,
        ["userHidden"] = MessageVisibility.UserHidden,
        ["userBlocked"] = MessageVisibility.UserBlocked,
    };

    /// <summary>The id of the message. Later messages have higher ones.</summary>
    public long MessageID { get; set; }

    public string? FromQid { get; set; }

    public string? ConversationID { get; set; }

    public string? AppID { get; set; }

    /// <summary>Messages are ordered by this. Two with the same time count as one.</summary>
    public double CreationTime { get; set; }

    public string? Text { get; set; }

    public MessageVisibility Visibility { get; set; }

    /// <summary>Data that features send along.</summary>
    public OrderedMap? Meta { get; set; } = [];

    /// <summary>Reads a message in the form in which the realtime server sends it.</summary>
    /// <exception cref="InvalidDataException">This isn't a message.</exception>
    public static WQConversationMessage FromVoomJSON(OrderedMap json)
    {
        var message = new WQConversationMessage { FromQid = DataModelHelpers.Text(json, "fromqid"), AppID = DataModelHelpers.Text(json, "appid") };
        if (!json.ContainsKey("msg"))
            return message;
        var inner = Json.ReadMap(DataModelHelpers.Text(json, "msg")) ?? throw new InvalidDataException("What was said is no JSON object");
        message.ConversationID = DataModelHelpers.Text(inner, "conversationID");
        message.MessageID = QXUtil.GetOrDefault(inner, "messageID", 0L);
        message.Read(inner, DataModelHelpers.Text(json, "visibility"));
        return message;
    }

    /// <summary>Reads a message in the form in which the service lists earlier ones.</summary>
    /// <param name="kvp">The message, with its id as the key.</param>
    /// <exception cref="InvalidDataException">This isn't a message.</exception>
    public static WQConversationMessage FromConvJSON(string? gameID, string conversationID, KeyValuePair<string, object?> kvp)
    {
        var json = kvp.Value as OrderedMap ?? throw new InvalidDataException("What was said is no JSON object");
        var message = new WQConversationMessage
        {
            MessageID = long.Parse(kvp.Key, CultureInfo.InvariantCulture),
            ConversationID = conversationID,
            AppID = gameID,
        };
        message.Read(json, DataModelHelpers.Text(json, "visibility"));
        return message;
    }

    /// <summary>Null means normal. An unknown word changes nothing.</summary>
    public void SetVisibilityFromString(string? visibility)
    {
        if (visibility is null)
            Visibility = MessageVisibility.Normal;
        else if (Words.TryGetValue(visibility, out var known))
            Visibility = known;
    }

    private void Read(OrderedMap json, string? visibility)
    {
        FromQid = DataModelHelpers.Text(json, "qid") ?? FromQid;
        CreationTime = QXUtil.GetOrDefault(json, "creationTime", 0.0);
        Text = DataModelHelpers.Text(json, "text");
        SetVisibilityFromString(visibility);
        if (!json.ContainsKey("meta"))
            return;
        var meta = Json.Read(DataModelHelpers.Text(json, "meta"));
        Meta = meta is null or OrderedMap ? (OrderedMap?)meta : throw new InvalidDataException("What was sent along is no JSON object");
    }
}
