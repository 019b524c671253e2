using System.Globalization;

namespace Shopvane;

public sealed partial class WQConversationInfo
{
    private static readonly string[] Messages = ["messages"], MessagesAndHiddenUsers = ["messages", "hiddenUsers"], Readers = ["readers"];

    /// <param name="callback">Called in any case, even after a failure.</param>
    public void Create(Action? callback) => QXConversationManager.Create(Id, Qid, callback: (data, _) =>
    {
        if (data is not null)
            LoadJSON(data);
        callback?.Invoke();
    });

    /// <summary>Joins the conversation to get new messages. Each call needs an <see cref="Unsubscribe"/> later.</summary>
    public void Join(Action<bool>? callback) => Join(callback, static finish => finish());

    /// <summary>Joins the conversation, and loads earlier messages as well.</summary>
    /// <param name="startMessageId">The first message that is wanted.</param>
    public void JoinAndFetchHistory(long? startMessageId, long? limit, Action<bool>? callback) =>
        Join(callback, finish => RefreshMarkedReadMessageID(_ => FetchHistory(startMessageId, limit, _ => finish())));

    public void JoinAndFetchUnreadMessages(Action<bool>? callback) => Join(callback, finish => FetchUnreadMessages(_ => finish()));

    public void FetchUnreadMessages(Action<bool>? callback) => RefreshMarkedReadMessageID(_ => FetchHistory(MarkedReadMessageID + 1, null, callback));

    public void FetchHistory(long? startMessageId, long? limit, Action<bool>? callback)
    {
        var wanted = hiddenChatPlayerIds is null ? MessagesAndHiddenUsers : Messages;
        QXConversationManager.GetConversation([Id], Qid, wanted, begin: Text(startMessageId), limit: Text(limit), callback: (data, _) =>
            callback?.Invoke(data?.GetValueOrDefault(Id) is OrderedMap about && Keep(about)));
    }

    /// <summary>Asks how far the player has read, perhaps on another computer.</summary>
    public void RefreshMarkedReadMessageID(Action<bool>? callback)
    {
        if (callback is not null)
            QXConversationManager.GetConversation([Id], Qid, Readers, [Qid], callback: (data, problem) =>
            {
                if (problem is null)
                {
                    var about = data?.GetValueOrDefault(Id) as OrderedMap;
                    MarkedReadMessageID = about?.GetValueOrDefault("readers") is OrderedMap readers ? SavedValue.Read(readers, Qid, 0L) : 0;
                }
                callback(problem is null);
            });
    }

    /// <exception cref="InvalidOperationException">The conversation isn't joined.</exception>
    public void Unsubscribe()
    {
        if (subscribedRefCount < 1)
            throw new InvalidOperationException($"Conversation {Id} unsubscribed too many times!");
        if (--subscribedRefCount == 0)
            QXConversationManager.Unsubscribe(Id, Qid);
    }

    private static string? Text(long? number) => number?.ToString(CultureInfo.InvariantCulture);

    /// <param name="more">Loads more once the player has joined. Its failure doesn't make the join fail.</param>
    private void Join(Action<bool>? callback, Action<Action> more)
    {
        if (++subscribedRefCount > 1)
        {
            callback?.Invoke(true);
            return;
        }
        QXConversationManager.Join(Id, Qid, callback: (data, problem) =>
        {
            if (problem is not null)
            {
                callback?.Invoke(false);
                return;
            }
            // The service answers with the conversation itself or, as it does to other questions, with a map by id.
            if (data is not null)
                LoadJSON(data.GetValueOrDefault(Id) as OrderedMap ?? data);
            more(() => callback?.Invoke(true));
        });
    }

    private bool Keep(OrderedMap about)
    {
        var hasMessages = about.GetValueOrDefault("messages") is OrderedMap;
        if (hasMessages)
        {
            ReceivedMessages.AddRange(((OrderedMap)about["messages"]!).Select(Read).OfType<WQConversationMessage>().Where(Takes));
            var sorted = ReceivedMessages.OrderBy(static message => message.CreationTime).DistinctBy(static message => message.CreationTime).ToList();
            ReceivedMessages.Clear();
            ReceivedMessages.AddRange(sorted);
        }
        if (hiddenChatPlayerIds is not null)
            return hasMessages;
        hiddenChatPlayerIds = about.GetValueOrDefault("hiddenUsers") is OrderedMap hidden ? [.. hidden.Keys] : null;
        return hasMessages && hiddenChatPlayerIds is not null;
    }

    /// <summary>Null for a message that can't be read, so that the others aren't lost with it.</summary>
    private WQConversationMessage? Read(KeyValuePair<string, object?> entry)
    {
        try
        {
            return WQConversationMessage.FromConvJSON(GameId, Id, entry);
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException or InvalidDataException)
        {
            Log.Warning($"A message of {Id} is left out: {e.Message}");
            return null;
        }
    }
}
