namespace Shopvane.LocalServices;

/// <summary>How aunt Odile keeps her field: "config/trade/back-field.json". Times are in seconds.</summary>
/// <param name="AnswersAfter">From when to when.</param>
public sealed record BackFieldRules(
    OrderedDictionary<string, int> LimitByDifficulty, int Cooldown, int CarriedInAfter, int[] AnswersAfter,
    BackFieldRules.LevelRule Level, BackFieldRules.ReturnsRule Returns, BackFieldRules.PresentsRule Presents)
{
    public sealed record LevelRule(int First, float PerParcel, int AheadOfPlayer, int Most);

    /// <param name="Worth">Of what was sent.</param>
    /// <param name="Kinds">Of the stalls' kinds.</param>
    public sealed record ReturnsRule(float Worth, int[] Parcels, string[] Kinds);

    public sealed record PresentsRule(int EveryTrip, Gift[] Gifts);

    /// <param name="Chance">In percent.</param>
    public sealed record Gift(string Item, int Amount, int Chance);
}
