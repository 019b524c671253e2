namespace QX.Vdk;

/// <summary>What a friend sent the player through a network.</summary>
/// <param name="From">The friend's id there.</param>
/// <param name="Data">What the friend's game wrote into it.</param>
/// <param name="SentAt">Unix seconds.</param>
public sealed record SocialRequest(string Id, string From, string Message, OrderedMap Data, long SentAt);
