namespace Shopvane;

/// <summary>A way that passers-by take.</summary>
/// <param name="bornPoint">The stop where it begins.</param>
/// <param name="path">The stops on the way, separated by bars.</param>
/// <param name="odds">Whoever draws no more than this, from 0 to 99, takes it when it comes up.</param>
public record MarketPedestrianPathText(int bornPoint, string path, int odds);
