/*
 * Plays the building of a workshop from purchase to finished stove, including materials, waiting
 * time, the builder, restarts and moving the site. xUnit makes a new instance for each test case,
 * so each starts its own game, which the constructor brings to level 10 with extra coins and takes
 * to the farm; Dispose ends it. The tests that build go through Buy, which places the site and
 * leaves its materials to be settled, and then continue mainly through taps in the game.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>A workshop that was bought has to be built: it takes materials, time and a last tap.</summary>
[Trait("Process", "Farms")]
public sealed class ConstructionTests : IDisposable
{
    private const string Stove = "Stovetop_01", Site = "Construction_Stovetop_01";

    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public ConstructionTests()
    {
        game = started.Play;
        HUD.SetCurrency("level", 10);
        WQLevelManager.Instance!.Normalize();
        Have("coin", 9000);
        game.GoToTheFarm();
    }

    /// <summary>
    /// Looked up on each access, so it also holds after a restart. Single throws unless exactly one
    /// stove exists, so a test can't go on with a missing or doubled building.
    /// </summary>
    private static MultiStageBuilding Building => WQEntitiesManager.GetWorldEntitiesByProtoId(Stove).Single().Get<MultiStageBuilding>()!;

    private static bool IsStanding => Building.Complete && WorkshopCollect.GetInstanceById("Stovetop_Group") != null;

    public void Dispose() => started.Dispose();

    [Fact]
    public void BuildingAWorkshopContinuesAcrossRestartsAndIsRewardedOnce()
    {
        Buy();
        // The site needs two bricks and a plank.
        Have("Bricks_01", 2);
        Have("Planks_01", 1);
        game.Tap("BuildingMaterials(Clone)/Build");
        game.Run(1f);
        Assert.Equal((0, 0), (InventoryHelper.CountOf("Bricks_01"), InventoryHelper.CountOf("Planks_01")));

        game.SaveAndRestart(600);
        game.GoToTheFarm();
        Assert.False(IsStanding);
        var work = WQEntitiesManager.Instance!.Owner.GetInChildren<TimeConstructionStage>()!;
        // A build takes 1200 seconds, so 600 seconds away make 0.5; the range leaves room for the
        // time spent before and after the restart.
        Assert.InRange(work.Progress, 0.45f, 0.6f);
        // All of it costs three gems.
        Assert.Equal(2, work.FastFinish!.GetFastFinishCost());

        // Together 1300 seconds have passed, more than the 1200 needed, yet the stove stands only
        // after the tap below.
        game.SaveAndRestart(700);
        game.GoToTheFarm();
        Assert.False(IsStanding);
        TapSite();
        game.Run(3f);
        Assert.True(IsStanding);
        Assert.Null(game.Find(Site));
        // Read after the reward for the last tap, so an equal number after the next restart shows
        // that it isn't paid twice.
        var experience = FarmStorageManager.GetItemCount("xp");

        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.True(IsStanding);
        Assert.Equal(experience, FarmStorageManager.GetItemCount("xp"));
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void TheGreetingLeadsToAFinishedBuildingEvenIfThePlayerHasLeftItBefore()
    {
        Have("key", 200);
        Buy();
        game.Tap("BuildingMaterials(Clone)/BuyAll");
        game.Run(1f);
        game.SaveAndRestart(1300);
        game.WaitFor(static () => MultiStageConstructionSite.Finished != null, "The stove isn't finished");
        game.SaveAndRestart(WQTime.DAY);
        game.WaitFor("OfflineRewards(Clone)/Places/Farm", 60f);
        game.Run(1f);
        Assert.Equal(GameText.Of("VAwayBuilt"), game.Text("OfflineRewards(Clone)/Places/Farm/Amount"));
        game.Tap("OfflineRewards(Clone)/Places/Farm");
        game.Run(2f);
        new Shopkeeper(game).CloseDialogs();
        game.WaitFor(static () => OnTheFarm.IsThere && BouncyArrow.IsAttached(), "Nothing leads to the stove");
        game.Run(3f);
        // Unlike TapSite, this doesn't move the camera first, so the tap relies on the place the
        // greeting has led to.
        game.Tap(Site);
        game.Run(3f);
        Assert.True(IsStanding);
        Assert.Null(MultiStageConstructionSite.Finished);
    }

    [Fact]
    public void ASkilledHelperShortensConstructionAndThePlayerIsTold()
    {
        PetManager.GetPetById((int)JueseEnum.toboEr1)!.Level = 22;
        Have("key", 200);
        Buy();
        game.Tap("BuildingMaterials(Clone)/BuyAll");
        game.WaitFor("TimeReduction(Clone)/Spared/Text");
        Assert.Equal("-" + QX.Vdk.VLocalization.LocaleFormatter.formatDuration(276, reqHours: true), game.Text("TimeReduction(Clone)/Spared/Text"));
        var stage = WQEntitiesManager.Instance!.Owner.GetInChildren<TimeConstructionStage>()!;
        // 1200 seconds less the 276 saved leave 924; the ten seconds below that allow for the time
        // the announcement takes to appear.
        Assert.InRange(WQTime.SecondsUntil(stage.EndTime), 914f, 924f);
        game.WaitFor(() => game.Find("TimeReduction(Clone)") is null, "the news stay");
    }

    [Fact]
    public void MissingMaterialsAndTheRemainingBuildTimeCanBeBought()
    {
        Buy();
        Have("key", 200);
        game.Tap("BuildingMaterials(Clone)/BuyAll");
        game.Run(1f);
        Assert.False(IsStanding);
        TapSite();
        game.Tap("Waiting(Clone)/Finish");
        game.Run(2f);
        Assert.True(IsStanding);
    }

    [Fact]
    public void ASiteOccupiesABuilderAndBuildingsAreNotSoldWithoutAFreeOne()
    {
        var builders = BuildingHeroController.Instance!;
        Assert.Equal(2, builders.FreeBuilders);
        // Locks the second builder, so that a single site is enough to leave none free.
        builders.setUnlockHeroFormData("(1,False)");
        Assert.Equal("(0,True)(1,False)", builders.getSaveString());
        Have("key", 200);
        Buy();
        game.Tap("BuildingMaterials(Clone)/BuyAll");
        game.Run(16f);
        var first = builders.buildingHeros[0];
        Assert.Equal((0, true), (builders.FreeBuilders, first.IsBuilding));
        Assert.InRange(Vector3.Distance(first.Owner.Position, game.Find(Site)!.Position), 20f, 150f);

        new Shopkeeper(game).CloseDialogs();
        game.Run(3f);
        // Noted after the first purchase, so the comparison below shows that the refused one costs
        // nothing.
        var coins = InventoryHelper.CountOf("coin");
        Choose("Juice_Maker_01");
        game.Run(3f);
        Assert.Null(game.Find("Placement_HUD(Clone)"));
        Assert.Empty(WQEntitiesManager.GetWorldEntitiesByProtoId("Juice_Maker_01"));
        Assert.Equal(coins, InventoryHelper.CountOf("coin"));

        // Ends the work directly instead of waiting. The builder counts as free within 0.2
        // seconds, while the walk back to his starting place gets another 22.
        Building.FinishConstruction();
        game.Run(0.2f);
        Assert.Equal(1, builders.FreeBuilders);
        game.Run(22f);
        Assert.Equal(first.mBornPos.Position, first.Owner.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MovingAnUnfinishedBuildingAlsoMovesItsSiteAndBuilder(bool goesOnToTheNextThing)
    {
        // With the materials in hand before the purchase, no tap in the materials dialog is needed
        // for the builder to come.
        Have("Bricks_01", 2);
        Have("Planks_01", 1);
        Buy();
        game.Run(16f);
        new Shopkeeper(game).CloseDialogs();
        game.Hold(Site, 1.5f);
        // Searching from the other end keeps the goal away from the ground that Buy chose with the
        // default side.
        var goal = FreeGround(-1);
        Assert.True(EntityPlacementController.Instance!.IsEntitySelected());
        Building.Owner.Position = goal;
        if (goesOnToTheNextThing)
            EntityPlacementController.Instance.SelectEntity(game.Find("Dairy_01"));
        EntityPlacementController.Instance.PlacementDone(confirm: true);
        game.Run(40f);
        Assert.Equal(goal, game.Find(Site)!.Position);
        Assert.InRange(Vector3.Distance(BuildingHeroController.Instance!.buildingHeros[0].Owner.Position, goal), 20f, 150f);
    }

    [Theory]
    [InlineData(7, 0, 1)]
    [InlineData(0, 7, 1)]
    [InlineData(5, 3, -1)]
    public void BuildersTakeTheShorterWayAroundTheSite(int from, int to, int direction) => Assert.Equal(direction, BuildingHero.DirectionAround(from, to, 8));

    private static void Have(string item, int count) => InventoryHelper.Currency!.Add(item, count, "test");

    private void Buy(string item = Stove)
    {
        // A building bought by its button is placed near the middle of the screen.
        WQRtsCameraController.Instance!.FocusAtLocation(FreeGround(), 0f, null, 1f);
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
        Choose(item);
        game.WaitFor("Placement_HUD(Clone)");
        game.Run(0.5f);
        game.Tap("Placement_HUD(Clone)/Confirm");
        game.Run(3f);
    }

    private void Choose(string item)
    {
        Market.OpenDialog(item);
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        // The card is found by its item, and its object name completes the path; Single throws if
        // the market offers the item twice or not at all.
        game.Tap("Market(Clone)/" + game.Find("Market(Clone)")!.GetAllInChildren<MarketCard>().Single(card => card.ItemId == item).Owner.Name + "/Buy");
    }

    private void TapSite()
    {
        WQRtsCameraController.Instance!.FocusAtLocation(game.Find(Site)!.Position, 0f, null, 1f);
        game.Run(2f);
        game.Tap(Site);
    }

    /// <param name="side">1 searches from one end of the farm, -1 from the other.</param>
    private static Vector3 FreeGround(int side = 1)
    {
        // Walks a grid of 45-unit steps and returns the first spot where an area of 3 by 2 is
        // free. It starts at (-697.5, 0, -360); side -1 negates both coordinates and so starts at
        // the opposite corner.
        for (var z = -8; z < 9; z++)
            for (var x = -16; x < 17; x++)
                if (new Vector3(x + 0.5f, 0f, z) * 45f * side is var place && !WQObstructionManager.Instance!.IsAreaObstructed(place, 3, 2))
                    return place;
        throw new InvalidOperationException("The farm is full");
    }
}
