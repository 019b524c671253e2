namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>Why the service refused.</summary>
public readonly record struct ErrorDataInfo(string? Category, LeaderboardErrorCode Code, string? Msg)
{
    public override string ToString() => $"{Category} : {Code} : {Msg}";
}
