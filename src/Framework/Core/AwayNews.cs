namespace Shopvane;

/// <summary>One thing that a feature tells a player who comes back, see <see cref="Feature.WhileAway"/>.</summary>
/// <param name="Name">The name of its card, by which journeys find it.</param>
/// <param name="Sign">The name of a picture from any art kit.</param>
/// <param name="Amount">How much of it there is, in figures.</param>
/// <param name="Text">A key of the language table, for the words below the amount.</param>
/// <param name="Lead">Takes the player to where it waits; null for money, which is paid out at once.</param>
public sealed record AwayNews(string Name, string Sign, string Amount, string Text, Action? Lead = null)
{
    /// <summary>Pays out the money, which flies out of the given object.</summary>
    public Action<SceneObject>? Collect { get; init; }

    public bool IsTaken { get; init; }

    /// <summary>How many coins it brings. The greeting leaves out small change.</summary>
    public int Coins { get; init; }

    /// <summary>Whether it is worth telling again, even if the player has left it there before.</summary>
    public bool StaysNews { get; init; }
}
