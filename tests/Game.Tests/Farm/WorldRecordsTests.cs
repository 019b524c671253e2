/*
 * Checks the farm's grid arithmetic and the way from saved records to scene objects and back. The
 * constructor sets up a small database, the grid, the entities manager and an inactive game
 * manager. Record builds a minimal saved entry, and Load passes entries to the game manager as the
 * contents of bin 0,0. The tests then compare created objects, written records and the entries
 * kept aside. Tests that concern visits switch VisitMode on before they load.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Shopvane.FarmTests;

/// <summary>How the farm's land is divided into bins and cells, and how the objects on it become records and objects again.</summary>
public sealed class WorldRecordsTests : GameTest
{
    private readonly WQObstructionManager grid;
    private readonly WQGameManager game;

    /// <summary>
    /// Supplies the measures that the numbers in the tests rest on: tiles of 45 units, bins of 8 by
    /// 8 tiles, and a limit of 2 for the Loom.
    /// </summary>
    private sealed class Records : WQProtoDatabase
    {
        protected override void Load(OrderedDictionary<string, ProtoData> into)
        {
            into["tileSize"] = new ProtoSetting { stringValue = "45" };
            into["tilesPerExpansion"] = new ProtoSetting { stringValue = "8" };
            into["mapChunkCenterX"] = new ProtoSetting { stringValue = "0" };
            into["mapChunkCenterZ"] = new ProtoSetting { stringValue = "0" };
            // 32 tiles from -16 reach up to 15 on both axes, which is bins -2 to 1.
            into["Home"] = new ProtoMapZone { isActive = true, xTileOrigin = -16, yTileOrigin = -16, tilesX = 32, tilesY = 32 };
            into["Loom"] = new ProtoWorkshop { prefab = "farm/Bench_01", blobLoadLimit = 2 };
        }
    }

    /// <summary>
    /// Counts how often saved data is handed back to it, and has nothing to save itself.
    /// </summary>
    private sealed class Cloth : Component, IUserBlobCallbacks2
    {
        public int Restored { get; private set; }

        public BlobSaveDictionary? GetBlobDataToSave() => null;

        public void RestoreFromBlobData(OrderedMap membersAndValues) => Restored++;
    }

    public WorldRecordsTests()
    {
        Assets.Open(Assets.FindFolder());
        new SceneObject("Data").Add<Records>();
        grid = new SceneObject("Grid").Add<WQObstructionManager>();
        new SceneObject("World").Add<WQEntitiesManager>();
        // Inactive, as only its records are needed here.
        game = new SceneObject("Game") { Active = false }.Add<WQGameManager>();
        Frames();
    }

    [Fact]
    public void BinsLoadInRingsAndAnObjectSpanningSeveralBelongsToTheFirst()
    {
        // The centre comes first, then the 8 bins around it starting from corner -1,-1, and the
        // tenth entry is the corner that opens the next ring.
        Assert.Equal(
            ["0,0", "-1,-1", "0,-1", "1,-1", "1,0", "1,1", "0,1", "-1,1", "-1,0", "-2,-2"],
            WQLoadingCoords.RingGenerator(2).Take(10).Select(static coord => coord.Name));
        // Tile -1 belongs to bin -1, so the division by 8 rounds down. Rounding towards zero would
        // put tiles -7 to 7 into one bin.
        Assert.Equal("-1,0", WQLoadingCoords.GetLoadingBin(-1, 7));
        var barn = new SceneObject("Barn") { Position = new Vector3(8 * 45f, 0f, 8 * 45f) };
        Assert.Equal("1,1", WQLoadingCoords.GetLoadingBin(barn));
        // Without a footprint, the barn at tile 8, 8 lies in bin 1,1. With 2 by 2 tiles centred
        // there, it covers tiles 7 and 8 on both axes, touches four bins, and belongs to 0,0,
        // which comes first in ring order.
        var footprint = barn.Add<WQObstruction>();
        (footprint.sizeX, footprint.sizeZ) = (2, 2);
        Assert.Equal("0,0", WQLoadingCoords.GetLoadingBin(barn));
        Assert.Throws<ArgumentException>(() => WQLoadingCoords.GetLoadingBinIndex("here"));
    }

    [Fact]
    public void LandIsBlockedUntilItsBinLoadsAndWhereverSomethingStands()
    {
        Assert.True(grid.IsAreaObstructed(0, 0, 1, 1));
        // Counting also enumerates the visits, after which the whole home zone is open. The 25
        // bins are 5 by 5, the centre and two full rings.
        Assert.Equal(25, WQLoadingCoords.VisitLoadingCoords().Count());
        Assert.False(grid.IsAreaObstructed(-16, -16, 32, 32));

        // The position is the centre, so 2 by 2 tiles at 4, 5 cover x 3 to 4 and z 4 to 5. The
        // nearest free place expected below lies 2 tiles further along z, just clear of them.
        var mill = new SceneObject("Mill") { Position = new Vector3(4 * 45f, 0f, 5 * 45f) }.Add<WQObstruction>();
        (mill.sizeX, mill.sizeZ) = (2, 2);
        mill.Add();
        Assert.True(grid.IsObstructed(3, 4) && grid.IsObstructed(4, 5));
        Assert.False(grid.IsObstructed(5, 4));
        Assert.True(grid.FindOpenPlacementLocation(mill.Owner.Position, mill, out var free));
        Assert.Equal(new Vector3(4 * 45f, 0f, 7 * 45f), free);
        EngineObject.DestroyNow(mill.Owner);
        Assert.False(grid.IsObstructed(3, 4));
        // The lowest and highest 16-bit values must survive packing into one key, signs included.
        WQObstructionManager.DecodeKey(WQObstructionManager.Makekey(-32768, 32767), out var x, out var z);
        Assert.Equal((-32768, 32767), (x, z));
    }

    /// <summary>
    /// Odd sizes snap to the middle of a tile and even sizes to a tile's edge: 2 tiles near 100
    /// give 90, and 3 tiles give 112.5. In the last case a 4-tile object stops at 630, or tile 14,
    /// so that its outer edge meets the world's at 16. The height of 7 is dropped.
    /// </summary>
    [Theory]
    [InlineData(2, 3, 100f, 100f, 90f, 112.5f)]
    [InlineData(1, 1, 44.9f, -0.1f, 22.5f, -22.5f)]
    [InlineData(4, 4, -9000f, 9000f, -630f, 630f)]
    public void ThingsSnapToTheNearestCellsInsideTheWorld(int sizeX, int sizeZ, float x, float z, float snappedX, float snappedZ)
    {
        var own = new SceneObject("Mill").Add<WQObstruction>();
        (own.sizeX, own.sizeZ) = (sizeX, sizeZ);
        Assert.Equal(new Vector3(snappedX, 0f, snappedZ), own.GetSnappedPositionForPosition(new Vector3(x, 7f, z)));
    }

    [Fact]
    public void TheGroundCoversTheWorldsTiles()
    {
        var ground = new SceneObject("Ground");
        var renderer = ground.Add<MeshRenderer>();
        // The mesh is 10 units wide, so 40 tiles of 45 units need an x scale of 1800 / 10 = 180.
        // The z scale is expected to be half of that, and the tiling keeps the same ratio.
        renderer.mesh = new Mesh { vertices = [new(-5f, 0f, -5f), new(5f, 0f, 5f)] };
        renderer.material = new Material();
        var size = ground.Add<WQWorldSize>();
        (size.TilesX, size.TilesY) = (40, 40);
        size.updateWorldSize();
        Assert.Equal((new Vector3(180f, 1f, 90f), new Vector2(28.8f, -14.4f)), (ground.LocalScale, renderer.material.Tiling));
    }

    [Fact]
    public void NothingSavedKeepsADestroyedObjectInMemory()
    {
        // Has lists of its own, which are cleared later.
        EngineObject.DestroyNow(WQEntitiesManager.Instance!.Owner);
        var loom = PlaceAndDestroy();
        // Frames run before the collection so that the destroyed object can be let go. If the game
        // manager still held the registered component, that would keep the object alive.
        Frames();
        GC.Collect();
        Assert.False(loom.IsAlive);

        // A method of its own, as the variables of this one would keep the object.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference PlaceAndDestroy()
        {
            var placed = new SceneObject("Loom");
            placed.Add<WQDataScript>();
            game.RegisterComponentForUserBlob(placed.Add<Cloth>());
            EngineObject.DestroyNow(placed);
            return new WeakReference(placed);
        }
    }

    [Fact]
    public void RotationIsSavedOnlyForRotatedObjects()
    {
        Load(Record("Loom", 1f), Record("Loom", 2f));
        // Sorted by x so that index 1 is surely the loom at 2, whatever order the lookup returns.
        var looms = WQEntitiesManager.GetWorldEntitiesByProtoId("Loom").OrderBy(static loom => loom.Position.X).ToArray();
        looms[1].LocalEuler = new Vector3(0f, 0.1f, 0f);
        looms[1].Name = "The old one";
        var records = (List<object?>)WQGameManager.SaveEntities(looms, WQGameManager.GetPrefabNameRuntime)["0,0"]!;
        Assert.Equal("""{"pin":"Loom","x":1,"y":0,"z":0}""", Json.Write(records[0]));
        // Only the beginning is compared, as the digits of the saved rotation don't matter here.
        // The first loom shows that an unchanged name and rotation are left out.
        Assert.StartsWith("""{"pin":"Loom","n":"The old one","x":2,"y":0,"z":0,"rx":""", Json.Write(records[1]));
    }

    [Fact]
    public void UnknownRecordsAreKeptAndRecordsOverTheLimitAreDropped()
    {
        var missing = 0;
        WQEngineNotifications.MissingEntityDuringLoad += () => missing++;
        WQVRuntime.Current["CheckBlobLoadLimits"] = true;
        var lost = Record("no such thing");
        Load(lost, Record("Loom"), Record("Loom"), Record("Loom"), Record("nor this"), new OrderedMap { ["gon"] = "/Nowhere" });
        // The third Loom exceeds the limit of 2 and isn't created. Two of the other three records
        // are kept under their bin's name, the first as the very same instance, so it can be saved
        // again unchanged.
        Assert.Equal(2, WQEntitiesManager.GetWorldEntitiesByProtoId("Loom").Count);
        Assert.Equal(1, missing);
        var kept = (List<object?>)game.UnloadedEntities!["0,0"]!;
        Assert.Equal(2, kept.Count);
        Assert.Same(lost, kept[0]);
    }

    [Fact]
    public void VisitingAFriendCreatesOnlyObjectsThatBelongOnAFarm()
    {
        WQGameManager.VisitMode = true;
        // Only Loom is in the database. The other two pins must create nothing, and unlike at home
        // they aren't kept either.
        Load(Record("ui/loading-screen"), Record("Loom"), Record("../settings"));
        Assert.Single(WQEntitiesManager.GetWorldEntitiesByProtoId("Loom"));
        Assert.Null(SceneObject.FindFirst<LoadingScreenController>());
        Assert.Null(game.UnloadedEntities);
    }

    [Fact]
    public void WhatAFriendsManagersHaveSavedNeverReachesThePlayers()
    {
        var manager = new SceneObject("Purse").Add<Cloth>();
        game.RegisterComponentForUserBlob(manager);
        var record = new OrderedMap { ["gon"] = "/Purse", ["members"] = new OrderedMap { [nameof(Cloth)] = new OrderedMap() } };
        Load(record);
        Assert.Equal(1, manager.Restored);
        WQGameManager.VisitMode = true;
        Load(record);
        // The record is tried under the name "static" as well as under a bin's name, and neither
        // may restore anything during a visit.
        foreach (var _ in game.AddEntities("static", [record])) { }
        Assert.Equal(1, manager.Restored);
    }

    /// <summary>
    /// Leaves out y and z, so with a small x the object lands in bin 0,0, the one Load uses.
    /// </summary>
    private static OrderedMap Record(string pin, float x = 0f) => new() { ["pin"] = pin, ["x"] = x };

    private void Load(params OrderedMap[] records)
    {
        // The empty loop runs AddEntities to its end, so loading is finished when Load returns.
        foreach (var _ in game.AddEntities("0,0", [.. records])) { }
    }
}
