namespace Shopvane;

/// <summary>Finds where a new thing could stand: near to what is like it, where it is seen well and hides nothing.</summary>
public sealed class FirstPlace
{
    /// <summary>How far crops stand out of their field.</summary>
    private const float CropHeight = 45f;

    /// <summary>How many cells behind a house can't be seen.</summary>
    private const int RowsBehindHouse = 3;

    /// <summary>More than <see cref="CountHidden"/> can count.</summary>
    private const int WorstPlace = 1000;

    private readonly SceneObject item;
    private readonly WQObstruction footprint;
    private readonly bool isHouse;
    private readonly float height;

    /// <summary>The farm's fences. They stand between the cells, so the grid doesn't know them.</summary>
    private readonly List<Stands> fences = SceneObject.FindActive("Fences")?.GetAllInChildren<Stands>() ?? [];

    /// <summary>The way from the middle of the thing nearly to its side.</summary>
    private readonly Vector3 side;

    private FirstPlace(SceneObject item, WQObstruction footprint)
    {
        (this.item, this.footprint, isHouse) = (item, footprint, IsHouse(item));
        height = MathF.Max(CropHeight, item.Get<Collider>()?.WorldBounds.Size.Y ?? 0f);
        side = new Vector3(footprint.sizeX * WQObstructionManager.tileSize * 0.4f, 0f, 0f);
    }

    /// <summary>Whether the player's land has room for a thing, be it in the last corner.</summary>
    public static bool IsThereAny(SceneObject item) =>
        item.Get<WQObstruction>() is not { } footprint || WQObstructionManager.Instance?.FindOpenLocations(item.Position, footprint, 0) is not [];

    /// <summary>Puts a thing that the player has just taken out in the nearest good place, and brings that into view.</summary>
    public static void Offer(SceneObject item)
    {
        if (item.Get<WQObstruction>() is not { } footprint || WQObstructionManager.Instance is not { } grid)
            return;
        var search = new FirstPlace(item, footprint);
        if (search.Find(grid) is not { } free)
            return;
        item.Position = free;
        search.BringIntoView();
    }

    private Vector3? Find(WQObstructionManager grid)
    {
        var start = BesideItsLike() ?? InItsPen() ?? item.Position;
        // Houses want some air between them; fields lie side by side.
        return isHouse && grid.FindNearestOpenLocation(start, footprint, 1, IsInSight, out var free)
            || grid.FindNearestOpenLocation(start, footprint, 0, IsInSight, out free) ? free
            : grid.FindOpenLocations(start, footprint, 0) is { Count: > 0 } places ? places.MinBy(CountHidden)
            : null;
    }

    /// <summary>Moves the camera if the thing isn't well in view, with room above it for its price and the buttons.</summary>
    private void BringIntoView()
    {
        var place = item.Position;
        var (seen, top) = (Camera.Main!.WorldToScreen(place), Camera.Main.WorldToScreen(place + new Vector3(0f, height, 0f)));
        if (seen.X < Screen.Width * 0.3f || seen.X > Screen.Width * 0.85f || seen.Y < Screen.Height * 0.15f || top.Y > Screen.Height * 0.82f)
            WQRtsCameraController.Instance?.FocusAtClampedLocation(place, 0f);
    }

    /// <summary>A place beside things of the same kind: what grows goes to the fields, and animals to the animals, wherever the player looks.</summary>
    private Vector3? BesideItsLike() =>
        KindOf(item) is { } kind
            ? SceneObject.FindAll<MillStage>().Select(static stage => stage.Owner)
                .Where(other => other != item && KindOf(other) == kind)
                .MinBy(LessonOverlay.DistanceFromMiddle)?.Position
            : null;

    /// <summary>The place for the first animal of a kind: a hen goes beside the coop, a cow or a sheep between the fences.</summary>
    private Vector3? InItsPen() =>
        item.Get<WQDataScript>()?.ProtoInstanceName is { } id && id.Split('_') is [var kind, "Basic", ..]
            ? SceneObject.FindActive(kind.ToLowerInvariant()).Alive()?.Position
            : null;

    /// <summary>Whether nothing hides the thing at this place, and it hides nothing.</summary>
    private bool IsInSight(Vector3 place)
    {
        // A boulder or a sign may cover no more than the doorstep.
        var doorstep = CellsBefore(place, footprint.sizeZ * 0.4f);
        return !IsOverAnother(doorstep - side) && !IsOverAnother(doorstep) && !IsOverAnother(doorstep + side)
            && !IsInFence(place) && !Outline(place).Exists(point => IsOverAnother(point)) && !IsRightBehind(place);
    }

    /// <summary>Whether the place is right behind a house that is being built, which will hide it, or a place to explore with its signs.</summary>
    private bool IsRightBehind(Vector3 place)
    {
        for (var row = 1; row <= RowsBehindHouse; row++)
        {
            var front = CellsBefore(place, footprint.sizeZ / 2f + row - 0.5f);
            if (IsHigher(front - side) || IsHigher(front + side))
                return true;
        }
        return false;
    }

    /// <summary>
    /// For a crowded farm: how much of the thing is seen before or behind something else. It may hide stumps and ornaments, and a chimney rather stands before
    /// a mill than a house before the fields or a place to explore.
    /// </summary>
    private int CountHidden(Vector3 place) =>
        Outline(place).Count(point => IsOverAnother(point, other => other.Position.Z < place.Z || !MayBeHidden(other)))
        + (IsInFence(place) || IsRightBehind(place) ? WorstPlace : 0);

    /// <summary>Points of the thing's picture at this place, from the ground to the top.</summary>
    private List<Vector3> Outline(Vector3 place)
    {
        var points = new List<Vector3>();
        for (var up = Vector3.Zero; up.Y <= height; up.Y += WQObstructionManager.tileSize * 0.7f)
            points.AddRange([place + up - side, place + up, place + up + side]);
        return points;
    }

    /// <summary>
    /// Whether a point of the world is seen before or behind something that stands on the farm. People who walk there don't count, as they walk on. Fields and
    /// animals may stand in rows, but trees and beehives hide what is behind them, and workshops hide each other.
    /// </summary>
    private bool IsOverAnother(Vector3 point, Func<SceneObject, bool>? counts = null) => HitsAt(point).Exists(hit =>
        hit.Collider.Owner is var other
        && other != item
        && (counts?.Invoke(other) != false || other.Get<ForSaleSignPost>() != null)
        && (other.Get<MillStage>() != null && !IsTall(other) && !IsTall(item)
            ? IsHouse(other) || KindOf(other) != KindOf(item)
            : hit.Collider is PictureCollider || other.Get<WQDataScript>() != null));

    private bool IsInFence(Vector3 place)
    {
        var reach = new Vector2(footprint.sizeX - 0.5f, footprint.sizeZ - 0.5f) * WQObstructionManager.tileSize / 2f;
        return fences.Exists(post => Vector3.Abs(post.Owner.Position - place) is var way && way.X < reach.X && way.Z < reach.Y);
    }

    private static Vector3 CellsBefore(Vector3 place, float cells) => place - new Vector3(0f, 0f, cells * WQObstructionManager.tileSize);

    private static bool IsHouse(SceneObject thing) => thing.Get<WQObstruction>()?.sizeX > 2;

    private static bool MayBeHidden(SceneObject thing) => thing.Get<RemovableObstacle>() != null || thing.Get<WQDataScript>()?.Data is ProtoDecoration;

    /// <summary>Whether a thing takes touches over its whole picture, as trees and beehives do.</summary>
    private static bool IsTall(SceneObject thing) => thing.Get<Collider>() is PictureCollider;

    private static bool IsHigher(Vector3 point) =>
        HitsAt(point).Exists(static hit => hit.Collider.Owner.Get<MultiStageConstructionSite>() != null || hit.Collider.Owner.Get<RuinBehavior>() != null);

    private static List<RayHit> HitsAt(Vector3 point)
    {
        var camera = Camera.Main!;
        var seen = camera.WorldToScreen(point);
        return Rays.All(camera.ScreenToRay(new Vector2(seen.X, seen.Y)), EntityTouchController.MaskWith([]));
    }

    private static int? KindOf(SceneObject producer) => (producer.Get<WQDataScript>()?.Data as ProtoMill)?.marketCategory;
}
