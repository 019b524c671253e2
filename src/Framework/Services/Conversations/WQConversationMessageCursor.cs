namespace Shopvane;

/// <summary>How far somebody has read in a conversation.</summary>
public sealed class WQConversationMessageCursor(WQConversationInfo conversation)
{
    private int index;

    public WQConversationInfo ConversationInfo { get; } = conversation ?? throw new ArgumentException("conversation must not be null!");

    public int PendingMessages => Received.Count - index;

    /// <summary>Each message that is walked over is taken for good.</summary>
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
