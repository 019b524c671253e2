using System.Globalization;

namespace Shopvane;

/// <summary>
/// The mailboxes of players. Each is a conversation that is named after its owner. The player's own is
/// opened as soon as the owner is known; messages can be sent to those of others.
/// </summary>
/// <param name="conversationIdFormatString">The name of a box, such as "Invitations_{0}".</param>
/// <param name="localKeyPredicate">Returns the owner of the box that the player reads; null for none at the moment.</param>
public sealed class WQPrivateMessenger(string conversationIdFormatString, FetchHistoryMode fetchHistoryMode, Func<string?> localKeyPredicate)
{
    private const int History = 50;
    private const double SecondsBetweenJoins = 10.0;

    private bool busy;
    private double nextUpdate;

    public WQConversationInfo? Conversation { get; private set; }

    /// <summary>How far the current box has been read. Each box gets a cursor of its own.</summary>
    public WQConversationMessageCursor? Cursor { get; private set; }

    public string? Key => localKeyPredicate();

    /// <summary>Call this every frame, before reading <see cref="Cursor"/>.</summary>
    public void Update()
    {
        if (busy)
            return;
        if (Key is not { } key)
        {
            (Conversation, Cursor) = (null, null);
            return;
        }
        var id = Id(key);
        if (Conversation?.Id != id)
        {
            Conversation = WQConversationInfo.Get(id);
            Cursor = new WQConversationMessageCursor(Conversation);
            nextUpdate = Clock.RealTime;
        }
        if (Clock.RealTime < nextUpdate || Conversation.IsSubscribed)
            return;
        busy = true;
        if (fetchHistoryMode == FetchHistoryMode.Last50Messages)
            Conversation.JoinAndFetchHistory(null, History, Finish);
        else
            Conversation.JoinAndFetchUnreadMessages(Finish);
    }

    /// <param name="callback">Gets the reason of a failure, or null.</param>
    public void SendMessageTo(string recipientKey, IGetConversationMessageData message, Action<string?>? callback) =>
        SendMessageTo(recipientKey, message.GetText(), message.GetMetadata(), callback);

    public void SendMessageTo(string recipientKey, string? text, OrderedMap? extraData, Action<string?>? callback)
    {
        var box = WQConversationInfo.Get(Id(recipientKey));
        box.Join(_ => box.SendMessage(text, extraData, problem =>
        {
            box.Unsubscribe();
            callback?.Invoke(problem);
        }));
    }

    private string Id(string key) => string.Format(CultureInfo.InvariantCulture, conversationIdFormatString, key);

    private void Finish(bool isJoined)
    {
        // A join that has failed still counts, so it is undone before the next try.
        if (!isJoined)
            Conversation!.Unsubscribe();
        nextUpdate = Clock.RealTime + SecondsBetweenJoins;
        busy = false;
    }
}
