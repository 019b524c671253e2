namespace QXFamily;

/// <summary>A family's place in the ranking. A negative rank means that it has none.</summary>
public sealed record FamilyRank(int familyRank, string familyName, int familyLevel, int familygongxian, string familyLeaderName);
