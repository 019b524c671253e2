namespace Shopvane;

/// <summary>Where a new thing could stand.</summary>
public partial class MarketController
{
    /// <summary>From the middle, in parts of the window.</summary>
    private const float InView = 0.4f;

    /// <summary>How far what grows stands out of its field.</summary>
    private const float CropHeight = 45f;

    /// <summary>So many cells behind a house cannot be seen.</summary>
    private const int RowsBehindHouse = 3;

    /// <summary>Nobody has shown where it shall stand: the nearest free place is a good beginning, and comes into view.</summary>
    private static void OfferPlace(SceneObject item)
    {
        if (item.Get<WQObstruction>() is not { } footprint || WQObstructionManager.Instance is not { } grid)
            return;
        // Houses want some air between them; fields lie side by side.
        var isHouse = IsHouse(item);
        var height = MathF.Max(CropHeight, item.Get<Collider>()?.WorldBounds.Size.Y ?? 0f);
        var start = BesideItsLike(item) ?? item.Position;
        if (!(isHouse && grid.FindNearestOpenLocation(start, footprint, 1, InSight, out var free))
            && !grid.FindNearestOpenLocation(start, footprint, 0, InSight, out free)
            && !grid.FindNearestOpenLocation(start, footprint, 0, place => !IsCovered(place, place.Z), out free)
            && !grid.FindNearestOpenLocation(start, footprint, 0, static _ => true, out free))
            return;
        item.Position = free;
        // Above it float its price and the buttons.
        var (seen, top) = (Camera.Main!.WorldToScreen(free), Camera.Main.WorldToScreen(free + new Vector3(0f, height, 0f)));
        if (seen.X < Screen.Width * 0.3f || seen.X > Screen.Width * 0.85f || seen.Y < Screen.Height * 0.15f || top.Y > Screen.Height * 0.82f)
            WQRtsCameraController.Instance?.FocusAtClampedLocation(free, 0f);

        // Nothing hides it there, and it hides nothing. A house that is still being built will hide what stands right behind it.
        bool InSight(Vector3 place)
        {
            var cell = WQObstructionManager.tileSize;
            var side = new Vector3(footprint.sizeX * cell * 0.4f, 0f, 0f);
            // A boulder may cover no more than the doorstep.
            var doorstep = place - new Vector3(0f, 0f, footprint.sizeZ * cell * 0.4f);
            if (isHouse && (IsOverAnother(doorstep - side, item) || IsOverAnother(doorstep, item) || IsOverAnother(doorstep + side, item)))
                return false;
            if (IsCovered(place, float.MaxValue))
                return false;
            for (var row = 1; row <= RowsBehindHouse; row++)
            {
                var front = place - new Vector3(0f, 0f, (footprint.sizeZ / 2f + row - 0.5f) * cell);
                if (IsBuildingSite(front - side) || IsBuildingSite(front + side))
                    return false;
            }
            return true;
        }

        // Whether something is seen at the same spot that stands nearer than this.
        bool IsCovered(Vector3 place, float nearer)
        {
            var side = new Vector3(footprint.sizeX * WQObstructionManager.tileSize * 0.4f, 0f, 0f);
            for (var up = Vector3.Zero; up.Y <= height; up.Y += WQObstructionManager.tileSize * 0.7f)
                if (IsOverAnother(place + up - side, item, nearer) || IsOverAnother(place + up + side, item, nearer))
                    return true;
            return false;
        }
    }

    /// <summary>Whether a point of the world is seen before or behind what stands on the farm. Fields and animals may stand in rows, workshops hide each other.</summary>
    private static bool IsOverAnother(Vector3 point, SceneObject item, float nearer = float.MaxValue) => HitsAt(point).Exists(hit =>
        hit.Collider.Owner is var other && other != item && other.Position.Z < nearer
        && (other.Get<MillStage>() != null ? IsHouse(other) || KindOf(other) != KindOf(item) : hit.Collider is PictureCollider || other.Get<WQDataScript>() != null));

    private static bool IsHouse(SceneObject thing) => thing.Get<WQObstruction>()?.sizeX > 2;

    private static bool IsBuildingSite(Vector3 point) => HitsAt(point).Exists(static hit => hit.Collider.Owner.Get<MultiStageConstructionSite>() != null);

    private static List<RayHit> HitsAt(Vector3 point)
    {
        var camera = Camera.Main!;
        var seen = camera.WorldToScreen(point);
        return Rays.All(camera.ScreenToRay(new Vector2(seen.X, seen.Y)), EntityTouchController.MaskWith([]));
    }

    /// <summary>What grows goes to the fields, and animals to the animals, if the player sees any.</summary>
    private static Vector3? BesideItsLike(SceneObject item) =>
        KindOf(item) is { } kind
            ? SceneObject.FindAll<MillStage>().Select(static stage => stage.Owner).Where(other => other != item && KindOf(other) == kind && LessonOverlay.DistanceFromMiddle(other) < InView)
                .MinBy(LessonOverlay.DistanceFromMiddle)?.Position
            : null;

    private static int? KindOf(SceneObject producer) => (producer.Get<WQDataScript>()?.Data as ProtoMill)?.marketCategory;
}
