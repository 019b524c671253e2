namespace Shopvane.LocalServices;

/// <summary>How Aunt Odile keeps her field: "config/trade/back-field.json". Times are in seconds.</summary>
/// <param name="AnswersAfter">The shortest and the longest time until she answers.</param>
public sealed record BackFieldRules(
    OrderedDictionary<string, int> LimitByDifficulty, int Cooldown, int CarriedInAfter, int[] AnswersAfter,
    BackFieldRules.LevelRule Level, BackFieldRules.ReturnsRule Returns, BackFieldRules.PresentsRule Presents)
{
    public sealed record LevelRule(int First, float PerParcel, int AheadOfPlayer, int Most);

    /// <param name="Worth">How much she sends back, as a share of what the player's parcels were worth.</param>
    /// <param name="Kinds">Kinds of goods that she sends, as named in <see cref="StallRules"/>.</param>
    public sealed record ReturnsRule(float Worth, int[] Parcels, string[] Kinds);

    public sealed record PresentsRule(int EveryTrip, Gift[] Gifts);

    /// <param name="Chance">In percent.</param>
    public sealed record Gift(string Item, int Amount, int Chance);
}
