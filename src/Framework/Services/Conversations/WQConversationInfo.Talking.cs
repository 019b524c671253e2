using System.Globalization;

namespace Shopvane;

public sealed partial class WQConversationInfo
{
    /// <summary>Marks the messages up to this one as read.</summary>
    public void SetMarkedReadMessageID(long latestReadMessage, Action<bool>? callback) =>
        QXConversationManager.MarkRead(Id, Text(latestReadMessage)!, (_, problem) =>
        {
            if (problem is null)
                MarkedReadMessageID = latestReadMessage;
            callback?.Invoke(problem is null);
        });

    /// <summary>Sends a message. It comes back like those of other players.</summary>
    /// <param name="extraData">Data for the features that read the message.</param>
    /// <param name="callback">Gets the reason of a failure, or null.</param>
    public bool SendMessage(string? text, OrderedMap? extraData, Action<string?>? callback)
    {
        var message = $"{Id} {text} {Json.Write(extraData)}";
        var number = RequestNumbers.Take(message);
        var meta = new OrderedMap(extraData ?? []) { [RequestNumbers.Key] = number };
        QXConversationManager.AddMessageToConversation(Id, text, Qid, Json.Write(meta), useProfanityFiltering: true, (_, problem) =>
        {
            // If the answer got lost, the message itself may have come back.
            if (ReceivedMessages.Exists(said => said.Meta?.GetValueOrDefault(RequestNumbers.Key) as string == number))
                problem = null;
            if (problem is not null)
                RequestNumbers.Keep(message, number);
            callback?.Invoke(problem);
        });
        return true;
    }

    public void DeleteMessageFromServer(WQConversationMessage message, Action<bool>? callback) =>
        QXConversationManager.RemoveMessage(Id, Number(message), Tell(callback));

    public void HideMessagesByTheSender(string senderId, Action<bool>? callback) => QXConversationManager.HideUser(Id, senderId, (_, problem) =>
    {
        callback?.Invoke(problem is null);
        if (problem is null)
            (hiddenChatPlayerIds ??= []).Add(senderId);
    });

    /// <summary>Shows a player's messages again, including those that were hidden when they came.</summary>
    public void UnhideMessagesByTheSender(string senderId, Action<bool>? callback) => QXConversationManager.ShowUser(Id, senderId, (_, problem) =>
    {
        if (problem is not null)
        {
            callback?.Invoke(false);
            return;
        }
        hiddenChatPlayerIds?.Remove(senderId);
        FetchHistory(ReceivedMessages.FirstOrDefault()?.MessageID, null, _ => callback?.Invoke(true));
    });

    public void ReportMessage(WQConversationMessage message, string? reason, Action<bool>? callback) =>
        QXConversationManager.ReportMessage(Id, Number(message), reason, Tell(callback));

    public void ReportSender(WQConversationMessage message, string? reason, Action<bool>? callback) =>
        QXConversationManager.ReportUser(Id, message.FromQid ?? "", reason, Tell(callback));

    private static string Number(WQConversationMessage message) => message.MessageID.ToString(CultureInfo.InvariantCulture);

    private static QXConversationCallback Tell(Action<bool>? callback) => (_, problem) => callback?.Invoke(problem is null);
}
