namespace Shopvane;

/// <summary>One thing that a feature tells who comes back, see <see cref="Feature.WhileAway"/>.</summary>
/// <param name="Name">Of its card, by which journeys find it.</param>
/// <param name="Sign">A picture of any art kit.</param>
/// <param name="Amount">How much of it, in figures.</param>
/// <param name="Text">A key of the language table, for the words below the amount.</param>
/// <param name="Lead">Takes the player there.</param>
public sealed record AwayNews(string Name, string Sign, string Amount, string Text, Action Lead);
