namespace QXFamily;

/// <summary>A player's place in a list, and the number that earned it. A negative place is none.</summary>
public sealed record PlayerRank(int playerRank, string playerName, ulong playerId, int value);
