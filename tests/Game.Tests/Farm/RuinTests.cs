/*
 * Checks ruins, adventures and the places that the game offers for new things on a farm whose land
 * is partly closed. Each test gets its own new farm, since the game is started with the test
 * object and disposed of with it. Land is opened through LandExpansionManager, and game time has
 * to pass before the result is used. The placement tests fill the land apart from a few cells,
 * take something from the market with Take, and judge the offered cell. Distances there are in
 * cells, while scene positions are divided by tileSize first.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Ruins and places to explore, on land that can still be opened.</summary>
[Trait("Process", "Farms")]
public sealed class RuinTests : IDisposable
{
    private const string Temple = "Old_Temple_01", Site = "Construction_Old_Temple_01";

    private readonly StartedGame started = new(isFarmNew: true);

    /// <summary>
    /// Looks the temple up anew at each use, because a restart replaces the scene. Single also
    /// fails when the temple is missing or stands there twice.
    /// </summary>
    private static MultiStageBuilding Building => WQEntitiesManager.GetWorldEntitiesByProtoId(Temple).Single().Get<MultiStageBuilding>()!;

    public void Dispose() => started.Dispose();

    [Fact]
    public void TheWandRestoresARuinForGoodOnceItsLandIsOpen()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 5);
        game.GoToTheFarm();
        // The land is still closed, so the wand must have no effect.
        UseWand();
        Assert.False(Building.Complete);

        LandExpansionManager.Instance!.CompleteExpansionwithoutcheckCanExpand("1,1");
        game.Run(8f);
        game.SaveAndRestart();
        game.GoToTheFarm();
        // Opening the land doesn't restore the temple by itself, not even after a restart.
        Assert.False(Building.Complete);
        var gems = InventoryHelper.CountOf("key");
        UseWand();
        game.Run(6f);
        // The restoration also pays three gems.
        Assert.Equal((true, gems + 3), (Building.Complete, InventoryHelper.CountOf("key")));

        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.True(Building.Complete);
        Assert.Null(game.Find(Site));

        void UseWand()
        {
            game.Run(2f);
            game.Find(Site)!.Get<SwipeConstructionStage>()!.OnInteract("FairyQueenWand_01");
        }
    }

    [Fact]
    public void AFarmFromBeforeThereWereRuinsGetsEachOfThemOnce()
    {
        var game = started.Play;
        var ruins = Ruins();
        Assert.Contains(Temple, ruins);
        // Takes the ruins out of the farm, so that the next save knows nothing of them.
        foreach (var ruin in SceneObject.FindAll<WQDataScript>().Where(static one => one.Data is ProtoRuin))
            EngineObject.Destroy(ruin.Owner);
        InventoryHelper.SetFlag("hasPlacesToExplore", 1);
        game.Run(1f);
        Assert.Empty(Ruins());

        // The first start has to bring the ruins back, and the second must not add them again.
        for (var start = 0; start < 2; start++)
        {
            game.SaveAndRestart();
            game.GoToTheFarm();
            Assert.Equal(ruins, Ruins());
            Assert.False(Building.Complete);
            Assert.NotNull(game.Find(Site));
        }

        // Lists an id once for each building that stands, so a ruin that came twice makes the list
        // longer than before.
        static List<string> Ruins() =>
            [.. WQProtoDatabase.All<ProtoRuin>().SelectMany(static ruin => WQEntitiesManager.GetWorldEntitiesByProtoId(ruin.id).Select(_ => ruin.id))];
    }

    [Fact]
    public void WhatStoodWhereTheCastleCameLaterMovesOutFromBehindItAndGrowsOn()
    {
        var game = started.Play;
        game.GoToTheFarm();
        // Noted before the field is placed, to show later that nothing else had to move for it.
        var others = Places();
        var castle = SceneObject.FindActive("CastleKeep")!.Position;
        var field = FullFarm.Place("Carrot_Crop_01", castle);
        game.Run(1f);
        // Growth begins before the save, so the field has something to lose when it is moved.
        field.Get<MillStage>()!.StartMill();
        game.SaveAndRestart();
        game.GoToTheFarm();

        Assert.True(game.Find("Carrot_Crop_01")!.Get<MillStage>()!.Wait);
        game.Tap("Carrot_Crop_01");
        Assert.Equal(others, Places());

        static List<string> Places() =>
        [
            .. WQEntitiesManager.Instance!.Owner.GetAllInChildren<WQObstruction>().Where(static one => one.Owner.Name != "Carrot_Crop_01")
                .Select(static one => $"{one.Owner.Name} {one.Owner.Position}").Order(),
        ];
    }

    [Fact]
    public void NoDebrisOfANewFarmLiesWhereABuildingIs()
    {
        var debris = WQEntitiesManager.Instance!.Owner.GetAllInChildren<WQObstruction>()
            .Where(static one => one.Get<WQDataScript>() is { Data: ProtoObstacles } && !LandExpansionManager.IsWild(one.Owner.Position));
        Assert.All(debris, static one =>
        {
            // The debris covers its own cells and would obstruct itself, so it leaves the grid for
            // the check and goes back afterwards. The next piece is then tested against it as
            // well.
            one.Remove();
            Assert.False(WQObstructionManager.Instance!.IsAreaObstructed(one.Owner.Position, one.sizeX, one.sizeZ), $"{one.Owner.Name} {one.Owner.Position}");
            one.Add();
        });
    }

    [Fact]
    public void StonesCanBeTappedBesideThePlaceWhereTheWholesalerWillStand()
    {
        started.Play.GoToTheFarm();
        JourneySteps.For(started.Play)["close-dialogs"]("");
        var wholesaler = SceneObject.FindActive("Wholesaler_01")!;
        // The stones nearest to him are the likeliest to be covered.
        var stones = WQEntitiesManager.GetWorldEntitiesByProtoId("Small_Stones_01").MinBy(one => Vector3.Distance(one.Position, wholesaler.Position))!;
        // His place reaches farthest over them when the player looks from near.
        var near = WQRtsCameraController.Instance!.GetPerspectiveDistance() * 0.78f;
        // Nine views from -200 to 200 and four heights from 0 to 15 make 36 points that must not
        // lead to the wholesaler.
        for (var side = -200f; side <= 200f; side += 50f)
        {
            WQRtsCameraController.Instance.FocusAtClampedLocation(stones.Position + new Vector3(side, 0f, 80f), near);
            started.Play.Run(0.5f);
            for (var up = 0f; up <= 15f; up += 5f)
            {
                var seen = Camera.Main!.WorldToScreen(stones.Position + new Vector3(0f, up, 0f));
                Assert.NotEqual(wholesaler, EntityTouchController.MeantAt(new Vector2(seen.X, seen.Y)));
            }
        }
    }

    [Fact]
    public void ANewBuildingIsNotPlacedBehindTheSignsOfAnAdventure()
    {
        OpenGlade();
        var glade = SceneObject.FindAll<RuinBehavior>()
            .Single(static place => place.GetInChildren<WQDataScript>()?.ProtoInstanceName == "Sunny_Glade_01").Owner.Position;
        // Leaves no room on the land that the player started with.
        BuildStoreTests.FillLandExcept(WQObstructionManager.CoveredObstructionCells(glade, 14, 14));
        // The way from the glade to the oven, in cells. A larger Z is farther back.
        var way = TakeOven() - glade / WQObstructionManager.tileSize;
        // Up to five cells behind and less than 2.5 to either side is hidden: (1, 0, 3) fails, (3,
        // 0, 3) passes.
        Assert.False(way.Z is > 0f and < 5f && MathF.Abs(way.X) < 2.5f, $"The oven stands {way} from the glade");
    }

    /// <param name="right">How many cells to the right of the first view the player looks.</param>
    /// <param name="built">What a newcomer has built by then, where the game offered it.</param>
    [Theory]
    [InlineData(0f, "Windmill_01 -7.5 6|Corn_Crop_01 -5 -3|Carrot_Crop_01 -3 -3|Carrot_Crop_02 -1 -3")]
    [InlineData(4.3f, "Windmill_01 -7.5 6|Corn_Crop_01 -7 -5|Corn_Crop_02 -3 -3|Carrot_Crop_01 -1 -3|Chicken_Basic_01 11 -1")]
    public void ANewcomersOvenIsNotPlacedBeforeTheFieldsOrTheCowShed(float right, string built)
    {
        OpenGlade();
        foreach (var thing in built.Split('|'))
            JourneySteps.All["place"](thing);
        // The view matters because the game picks the offered place with regard to where the
        // player looks.
        var view = WQRtsCameraController.GetCameraFocus(Vector3.Zero) + new Vector3(right * WQObstructionManager.tileSize, 0f, 0f);
        WQRtsCameraController.Instance!.FocusAtLocation(view, 0f, null, 1f);
        started.Play.Run(2f);
        var oven = TakeOven();
        Assert.All([.. WQEntitiesManager.GetWorldEntitiesByGroupName("Wheat_Crop_Group"), started.Play.Find("CowShed")!], other =>
        {
            // A negative Z lies in front. With a field at Z 2 and the oven at Z -1 the way is -3,
            // which fails if they are less than two cells apart sideways.
            var way = oven - other.Position / WQObstructionManager.tileSize;
            Assert.False(way.Z is < 0f and > -4f && MathF.Abs(way.X) < 2f, $"The oven stands {way} from {other.Name}");
        });
    }

    [Fact]
    public void ANewFieldIsNotPlacedBehindATree()
    {
        HUD.SetCurrency("level", 5);
        started.Play.GoToTheFarm();
        LandExpansionManager.Instance!.TakeAllExpansions();
        started.Play.Run(12f);
        JourneySteps.For(started.Play)["close-dialogs"]("");
        JourneySteps.All["place"]("Apple_Tree_01 -12 16");
        // The first place lies two cells behind the tree at (-12, 16), the second is clear of it.
        // They are the only ones left free.
        var (hidden, open) = (new Vector3(-12f, 0f, 18f), new Vector3(-7f, 0f, 24f));
        BuildStoreTests.FillLandExcept([.. Cells(hidden), .. Cells(open)]);
        // Looks straight at the hidden place, so that nearness speaks for it and the tree alone
        // can rule it out.
        WQRtsCameraController.Instance!.FocusAtClampedLocation(hidden * WQObstructionManager.tileSize, 0f);
        started.Play.Run(2f);
        // The height is dropped, since only the cell counts.
        Assert.Equal(open, Take("Corn_Crop_01") with { Y = 0f });

        static IEnumerable<int> Cells(Vector3 place) => WQObstructionManager.CoveredObstructionCells(place * WQObstructionManager.tileSize, 2, 2);
    }

    /// <summary>
    /// Opens the land of the glade with level and coins for an oven, and closes the dialogs that
    /// would catch later taps.
    /// </summary>
    private void OpenGlade()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 5);
        HUD.SetCurrency("coin", 5000);
        game.GoToTheFarm();
        LandExpansionManager.Instance!.CompleteExpansionwithoutcheckCanExpand("0,1");
        game.Run(12f);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    private Vector3 TakeOven() => Take("Pastry_Oven_01");

    /// <summary>Takes something out of the build store.</summary>
    /// <returns>The place that it is offered, in cells.</returns>
    private Vector3 Take(string name)
    {
        var game = started.Play;
        Market.OpenDialog(name);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // The card is found by its item, because its object name, which the tap needs, differs
        // from that.
        var card = game.Find("Market(Clone)")!.GetAllInChildren<MarketCard>().Single(card => card.ItemId == name);
        game.Tap($"Market(Clone)/{card.Owner.Name}/Buy");
        game.WaitFor("Placement_HUD(Clone)");
        // Nothing is built yet: this reads the preview that waits for the player to confirm.
        return SceneObject.FindActive(name + "(Clone)")!.Position / WQObstructionManager.tileSize;
    }
}
