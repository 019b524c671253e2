namespace Shopvane;

/// <summary>Remembers how far the messages of a conversation have been read.</summary>
public sealed class WQConversationMessageCursor(WQConversationInfo conversation)
{
    private int index;

    public WQConversationInfo ConversationInfo { get; } = conversation ?? throw new ArgumentException("conversation must not be null!");

    public int PendingMessages => Received.Count - index;

    /// <summary>The next messages. Each one that is enumerated counts as read.</summary>
    public IEnumerable<WQConversationMessage> NextMessages
    {
        get
        {
            while (index < Received.Count)
                yield return Received[index++];
        }
    }

    public IEnumerable<WQConversationMessage> PeekMessages
    {
        get
        {
            for (var i = index; i < Received.Count; i++)
                yield return Received[i];
        }
    }

    private List<WQConversationMessage> Received => ConversationInfo.ReceivedMessages;

    public void SkipPendingMessages() => index = Received.Count;

    public void SkipWhile(Predicate<WQConversationMessage> predicate)
    {
        while (index < Received.Count && predicate(Received[index]))
            index++;
    }
}
