namespace Shopvane.Tests;

/// <summary>A thing that goes through steps in a circle, in the started game.</summary>
public sealed class StagesTests : IDisposable
{
    private readonly StartedGame started = new();

    public void Dispose() => started.Dispose();

    private GameDriver Game => started.Play;

    [Fact]
    public void AToolAWaitAndATapFollowEachOtherAndBeginAnew()
    {
        var collected = new List<int>();
        ObjectTapStage.Collect += (_, loot) => collected.Add(loot!["Wheat_01"]);
        var producer = Make();
        var coins = InventoryHelper.CountOf("coin");
        Assert.False(producer.OnInteract("Shovel_01") && producer.currentStage is not ObjectToolInteractStage);
        Assert.True(producer.OnInteract("coin"));
        Assert.Equal((typeof(ObjectWaitStage), coins - 1), (producer.currentStage!.GetType(), InventoryHelper.CountOf("coin")));
        Game.Run(30f);

        // Closed in the middle of the wait, it goes on from there.
        var saved = (OrderedMap)Json.Read(Json.Write(producer.GetBlobDataToSave()))!;
        EngineObject.Destroy(producer.Owner);
        producer = Make(saved);
        Game.Run(31f);
        Assert.IsType<ObjectTapStage>(producer.currentStage);
        Assert.True(producer.currentStage.OnTap());
        Assert.IsType<ObjectToolInteractStage>(producer.currentStage);
        Assert.Equal([2], collected);
    }

    private StagesManager Make(OrderedMap? saved = null)
    {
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
