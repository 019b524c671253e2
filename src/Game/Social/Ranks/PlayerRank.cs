namespace QXFamily;

/// <summary>A player's place in a ranking, and the number that earned it. A negative rank means that there is none.</summary>
public sealed record PlayerRank(int playerRank, string playerName, ulong playerId, int value);
