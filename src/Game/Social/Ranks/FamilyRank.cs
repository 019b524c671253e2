namespace QXFamily;

/// <summary>A family's place among all; a negative one is none.</summary>
public sealed record FamilyRank(int familyRank, string familyName, int familyLevel, int familygongxian, string familyLeaderName);
