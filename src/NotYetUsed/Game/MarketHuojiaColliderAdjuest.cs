namespace Shopvane;

/// <summary>
/// Sets the depth at which shelves take touches: the higher a shelf is in the picture, the further back. Snacks and household
/// goods stand against the wall and keep their depth.
/// </summary>
public class MarketHuojiaColliderAdjuest : Component
{
    /// <summary>The depth of the lowest shelf and of the highest.</summary>
    public Vector2 ColliderZRange;

    public void Adjuest()
    {
        var shelves = Owner.GetAllInChildren<MarketShelf>(includeInactive: true);
        var adjustable = shelves.FindAll(static shelf => !KeepsToWall(shelf));
        foreach (var shelf in shelves.Skip(1).Where(KeepsToWall))
            Place(shelf, 0f);
        if (adjustable.Count == 0)
            return;
        // The first shelf always counts for the range, even if it keeps to the wall.
        var heights = adjustable.Append(shelves[0]).Select(static shelf => shelf.Owner.LocalPosition.Y).ToList();
        var (low, high) = (heights.Min(), heights.Max());
        foreach (var shelf in adjustable)
            Place(shelf, high > low ? Maths.Lerp(ColliderZRange.X, ColliderZRange.Y, (shelf.Owner.LocalPosition.Y - low) / (high - low)) : ColliderZRange.X);
    }

    private static bool KeepsToWall(MarketShelf shelf) => $"{shelf.shelfId}"[0] is '3' or '4';

    private static void Place(MarketShelf shelf, float depth)
    {
        if (shelf.Get<BoxCollider>() is { } collider)
            collider.center = collider.center with { Z = depth };
    }
}
