namespace Shopvane;

/// <summary>Which earlier messages a player gets on joining a conversation.</summary>
public enum FetchHistoryMode
{
    UnreadMessagesOnly,
    Last50Messages,
}
