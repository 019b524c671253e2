namespace Shopvane;

/// <summary>A way that passers-by take.</summary>
/// <param name="bornPoint">The stop where it begins.</param>
/// <param name="path">The stops on the way, separated by bars.</param>
/// <param name="odds">How many of a hundred take it when it comes up.</param>
public record MarketPedestrianPathText(int bornPoint, string path, int odds);
