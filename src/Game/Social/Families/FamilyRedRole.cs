namespace QXFamily;

public sealed record FamilyRedRole(ulong kelbId, string name, int faceIcon, int gold);
