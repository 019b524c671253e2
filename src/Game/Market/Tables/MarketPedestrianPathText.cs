namespace Shopvane;

/// <summary>A way that passers-by take.</summary>
/// <param name="bornPoint">The stop where it begins.</param>
/// <param name="path">The stops on the way, separated by bars.</param>
/// <param name="odds">The way is taken if a random number from 0 to 99 is no higher than this.</param>
public record MarketPedestrianPathText(int bornPoint, string path, int odds);
