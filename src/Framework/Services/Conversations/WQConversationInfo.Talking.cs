using System.Globalization;

namespace Shopvane;

public sealed partial class WQConversationInfo
{
    /// <summary>The player has read so far.</summary>
    public void SetMarkedReadMessageID(long latestReadMessage, Action<bool>? callback) =>
        QXConversationManager.MarkRead(Id, Text(latestReadMessage)!, (_, problem) =>
        {
            if (problem is null)
                MarkedReadMessageID = latestReadMessage;
            callback?.Invoke(problem is null);
        });

    /// <summary>It comes back like the words of everybody else.</summary>
    /// <param name="extraData">Sent along for the features that read it.</param>
    /// <param name="callback">Gets what went wrong; null for nothing.</param>
    public bool SendMessage(string? text, OrderedMap? extraData, Action<string?>? callback)
    {
        QXConversationManager.AddMessageToConversation(Id, text, Qid, Json.Write(extraData), true, (_, problem) => callback?.Invoke(problem));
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

    /// <summary>With what they said meanwhile.</summary>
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
