namespace QX.Vdk;

/// <summary>A request that a friend sent to the player through a network.</summary>
/// <param name="From">The friend's id there.</param>
/// <param name="Data">Data that the friend's game has added.</param>
/// <param name="SentAt">When it was sent, in Unix seconds.</param>
public sealed record SocialRequest(string Id, string From, string Message, OrderedMap Data, long SentAt);
