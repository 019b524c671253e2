namespace Vap;

/// <summary>What watching an ad is worth.</summary>
public sealed record AdReward(string? Type, string? Value)
{
    public bool HasWorth => Type is not (null or "NO_REWARD");
}
