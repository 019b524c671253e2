namespace Shopvane;

/// <summary>One message inside a conversation.</summary>
public sealed record ChatMsgContent(ulong srcUserId, int type, string content);
