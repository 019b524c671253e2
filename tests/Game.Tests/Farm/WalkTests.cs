/*
 * Checks path finding on a small ground of 20 by 20 tiles. Place puts an obstruction on the map
 * and registers it with the ground, and the tests then ask SearchPath for a route, IsOpen for a
 * clear line, or Map for the cost of a point. At turns tile numbers into world positions, so
 * expectations can be written in tiles.
 */
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>The ground that people walk on, and the paths they find across it.</summary>
public sealed class WalkTests : GameTest
{
    private readonly WalkableAreaController ground;

    public WalkTests()
    {
        WQObstructionManager.WORLD_MAX_EDGE_X = WQObstructionManager.WORLD_MAX_EDGE_Y = 20;
        ground = new SceneObject("Ground").Add<WalkableAreaController>();
        Place(15, 15, 1, 1);
    }

    [Fact]
    public void StraightPathsCostLessThanPathsWithTurns()
    {
        // A path lists its places from the target back to the start and leaves the start out. A
        // search from a place to itself gives an empty path, not null.
        Assert.Equal([At(3, 0), At(2, 0), At(1, 0)], ground.SearchPath(0, 0, 3, 0)!);
        Assert.Equal(3, ground.Map[3][0].GValue);
        ground.SearchPath(0, 0, 1, 1);
        Assert.Equal(3, ground.Map[1][1].GValue);
        Assert.Empty(ground.SearchPath(2, 2, 2, 2)!);
    }

    [Fact]
    public void PathsGoAroundABuildingUntilItIsRemoved()
    {
        var house = Place(4, 4, 3, 3);
        // A 3 by 3 building at 4, 4 touches the 16 points from 4 to 7 on both axes. The 4 points
        // at 5 and 6 are inside, and the 12 on the rim cost 3.
        int[] costs = [.. from x in Enumerable.Range(4, 4) from z in Enumerable.Range(4, 4) select ground.Map[x][z].MoveCost];
        Assert.Equal((4, 12), (costs.Count(static cost => cost == PathPoint.BUILDING_INSIDE), costs.Count(static cost => cost == 3)));
        Assert.False(ground.IsOpen(At(3, 5), At(8, 5)));
        Assert.DoesNotContain(ground.SearchPath(3, 5, 8, 5)!, place => place == At(5, 5) || place == At(6, 5));

        ground.OnRemoveObstruction(house);
        // Columns from 10 up are left out because the obstacle placed by the constructor at 15, 15
        // is still there.
        Assert.All(
            ground.Map.SelectMany(static column => column).Where(static point => point.X < 10),
            static point => Assert.Equal(PathPoint.FLAT, point.MoveCost));
        Assert.Equal(5, ground.SearchPath(3, 5, 8, 5)!.Length);
    }

    [Fact]
    public void PathsDoNotCrossAFenceUntilItIsRemoved()
    {
        var fence = Place(5, 0, 1, 4);
        // More than one place means a detour around the fence, while a single place is a direct
        // step. At z = 4, where the fence ends, the direct step is allowed.
        Assert.True(ground.SearchPath(5, 2, 6, 2)!.Length > 1);
        Assert.Single(ground.SearchPath(5, 4, 6, 4)!);
        ground.OnRemoveObstruction(fence);
        Assert.Single(ground.SearchPath(5, 2, 6, 2)!);
    }

    [Fact]
    public void BuildingsOnAFriendsFarmDoNotBlockPathsAtHome()
    {
        var house = Place(4, 4, 3, 3);
        ground.OnVisitModeChanging(true);
        // Placed in visit mode, so it must block only until that mode ends, when the house at home
        // blocks again and can still be removed.
        Place(10, 10, 3, 3);
        Assert.True(ground.IsOpen(At(3, 5), At(8, 5)));
        Assert.False(ground.IsOpen(At(9, 11), At(14, 11)));
        ground.OnVisitModeChanging(false);
        Assert.False(ground.IsOpen(At(3, 5), At(8, 5)));
        Assert.True(ground.IsOpen(At(9, 11), At(14, 11)));
        ground.OnRemoveObstruction(house);
        Assert.True(ground.IsOpen(At(3, 5), At(8, 5)));
    }

    [Fact]
    public void ASmallObstacleBlocksItsWholeAreaButNotTheGapBesideIt()
    {
        Place(10, 3, 2, 2);
        foreach (var (x, z) in ((float, float)[])[(0.2f, 0.2f), (1.8f, 0.2f), (0.2f, 1.8f), (1.8f, 1.8f)])
            Assert.False(ground.IsOpen(Beside(x, z), Beside(x, z)));
        Assert.True(ground.IsOpen(Beside(-0.5f, 0f), Beside(-0.5f, 2f)));
        Place(10, 6, 2, 2);
        // The first obstacle ends at z = 5 and the second begins at 6, so an offset of 2.5 from z
        // = 3 runs along the middle of the gap.
        Assert.True(ground.IsOpen(Beside(0f, 2.5f), Beside(2f, 2.5f)));

        static Vector3 Beside(float x, float z) => At(10, 3) + new Vector3(x, 0f, z) * WQObstructionManager.tileSize;
    }

    private static Vector3 At(int x, int z) => new Vector3(x, 0f, z) * WQObstructionManager.tileSize;

    private WQObstruction Place(int x, int z, int sizeX, int sizeZ)
    {
        // x and z name the lowest corner, but an obstruction is positioned by its centre, so half
        // its size is added: 3 tiles from 4 gives a centre at 5.5.
        var thing = new SceneObject("Thing") { Position = At(x, z) + new Vector3(sizeX, 0f, sizeZ) * WQObstructionManager.tileSize / 2f }.Add<WQObstruction>();
        (thing.sizeX, thing.sizeZ) = (sizeX, sizeZ);
        ground.OnAddObstruction(thing);
        return thing;
    }
}
