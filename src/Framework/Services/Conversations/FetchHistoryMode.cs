namespace Shopvane;

/// <summary>What somebody who comes to a conversation gets to hear.</summary>
public enum FetchHistoryMode
{
    UnreadMessagesOnly,
    Last50Messages,
}
