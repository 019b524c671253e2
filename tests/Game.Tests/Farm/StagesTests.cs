/*
 * Checks a StagesManager that leads a producer from a tool stage through a wait to a tap and back
 * to the start. The first test builds a small producer with Make and drives it by direct calls;
 * the second plays a real scrap heap with taps and drags. Both interrupt the wait, one by saving
 * and restoring the producer's data, the other by restarting the whole game. Each test has its own
 * game, disposed of at its end.
 */
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>A producer that goes through its stages again and again.</summary>
public sealed class StagesTests : IDisposable
{
    private readonly StartedGame started = new();

    private GameDriver Game => started.Play;

    public void Dispose() => started.Dispose();

    [Fact]
    public void ProducerCyclesThroughToolWaitAndTapStages()
    {
        var collected = new List<int>();
        ObjectTapStage.Collect += (_, loot) => collected.Add(loot!["Wheat_01"]);
        var producer = Make();
        var coins = InventoryHelper.CountOf("coin");
        // The shovel may be refused or accepted, as long as it doesn't lead out of the first
        // stage. The coin is what this producer wants.
        Assert.False(producer.OnInteract("Shovel_01") && producer.currentStage is not ObjectToolInteractStage);
        Assert.True(producer.OnInteract("coin"));
        Assert.Equal((typeof(ObjectWaitStage), coins - 1), (producer.currentStage!.GetType(), InventoryHelper.CountOf("coin")));
        Game.Run(30f);

        // The game is closed in the middle of the wait, which then goes on.
        var saved = (OrderedMap)Json.Read(Json.Write(producer.GetBlobDataToSave()))!;
        EngineObject.Destroy(producer.Owner);
        producer = Make(saved);
        // These 31 seconds and the 30 before the save have to be enough together, so the time
        // already waited must count.
        Game.Run(31f);
        Assert.IsType<ObjectTapStage>(producer.currentStage);
        // The tap collects two wheat and leads round to the first stage again.
        Assert.True(producer.currentStage.OnTap());
        Assert.IsType<ObjectToolInteractStage>(producer.currentStage);
        Assert.Equal([2], collected);

        // While a building is under construction, the next stage doesn't begin.
        var site = producer.Owner.Add<MultiStageBuilding>();
        site.RestoreFromBlobData(new OrderedMap { ["complete"] = false });
        // Stage 1 is the wait. The switch is remembered while the site is incomplete and takes
        // effect once it is complete.
        producer.SwitchStage(1);
        Game.Run(0.1f);
        Assert.IsType<ObjectToolInteractStage>(producer.currentStage);
        site.RestoreFromBlobData(new OrderedMap { ["complete"] = true });
        Game.Run(0.1f);
        Assert.IsType<ObjectWaitStage>(producer.currentStage);
    }

    /// <summary>
    /// Builds, digs over and empties the heap as a player would. Harvests bring no more of a material that the player has enough of,
    /// but here a shovel pays for it.
    /// </summary>
    [Fact]
    public void DiggingTheScrapHeapYieldsOneBuildingMaterialHoweverManyThereAre()
    {
        const string Heap = "Scrap_Heap_01(Clone)";
        string[] finds = ["Planks_01", "Nails_01", "Bricks_01", "Rope_01", "Screws_01", "Paint_01"];
        Game.GoToTheFarm();
        JourneySteps.All["level"]("11");
        JourneySteps.All["have"]("coin 2000");
        JourneySteps.All["have"]("Shovel_01 2");
        // Six materials at 12 each are 72 items, more than the first barn holds.
        FarmStorageManager.Upgrade(FarmStorageType.Barn);
        FarmStorageManager.Upgrade(FarmStorageType.Barn);
        foreach (var material in finds)
            JourneySteps.All["have"](material + " 12");
        JourneySteps.For(Game)["build"]("Scrap_Heap_01");
        Game.Run(1f);
        Game.Tap(Heap);
        Game.Run(1f);
        Game.Drag("Tool(Clone)", Heap);
        Game.Run(1f);
        Assert.Equal(1, InventoryHelper.CountOf("Shovel_01"));
        // The wait passes while the game is closed.
        Game.SaveAndRestart(3700);
        Game.GoToTheFarm();
        // Summed over all six, because which material is found is left to chance.
        var before = finds.Sum(InventoryHelper.CountOf);
        var heap = SceneObject.FindAll<StagesManager>().Single();
        Assert.IsType<ObjectTapStage>(heap.currentStage);
        heap.OnTouch(new WQTapEvent(default));
        Game.Run(5f);
        Assert.Equal(before + 1, finds.Sum(InventoryHelper.CountOf));
        Assert.IsType<ObjectToolInteractStage>(heap.currentStage);
    }

    private StagesManager Make(OrderedMap? saved = null)
    {
        // Stays inactive until the name and the stages are set, so that the components wake up
        // with everything in place. Saved data is restored after that.
        var thing = new SceneObject("Producer", WQEntitiesManager.Instance!.Owner) { Active = false };
        thing.Add<WQDataScript>().ProtoInstanceName = "Wheat_Crop_01";
        var producer = thing.Add<StagesManager>();
        producer.stagePrefabs = [Step<ObjectToolInteractStage>(), Step<ObjectWaitStage>(), Step<ObjectTapStage>()];
        thing.Active = true;
        if (saved is not null)
            producer.RestoreFromBlobData(saved);
        Game.Run(0.1f);
        return producer;

        static ObjectStage Step<T>() where T : ObjectStage, new() => new SceneObject(typeof(T).Name).Add<T>();
    }
}
