/*
 * Lets a nest box fill while the game is closed and checks how many eggs each collection brings.
 * The single test builds the box, then alternates between restarts with a set time away and
 * Expect, which empties the box; each count therefore starts from an empty box.
 */
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>The nest box, a building that fills by itself.</summary>
public sealed class NestBoxTests : IDisposable
{
    /// <summary>
    /// Seconds the box needs for one egg.
    /// </summary>
    private const int Period = 1800;

    private readonly StartedGame started = new();

    private GameDriver Game => started.Play;

    private static MillCollect Box => SceneObject.FindAll<MillCollect>().Single();

    private static bool HasBubble => Box.Get<FastFinish>()!.Pick!.Owner.Active;

    private static int Eggs => InventoryHelper.CountOf("Egg_01");

    public void Dispose() => started.Dispose();

    [Fact]
    public void ANestBoxFillsUpToItsLimitAndEachEggIsCollectedOnce()
    {
        Game.GoToTheFarm();
        var record = WQProtoDatabase.GetDataByTypeAndId<ProtoMill>("Nest_Box_01")!;
        JourneySteps.All["level"]("9");
        InventoryHelper.Currency!.Add("coin", 1000, "test");
        JourneySteps.For(Game)["build"](record.id);
        Game.Run(1f);
        Assert.True(HasBubble);
        // A newly built box is full at once.
        Expect(record.itemCap);
        Assert.False(HasBubble);
        Expect(0);
        // Two and a half periods are 4500 seconds: two whole eggs, and the half one does not
        // count.
        Game.SaveAndRestart(2.5 * Period);
        Game.GoToTheFarm();
        Expect(2);
        // Time for 100 eggs, of which the box keeps no more than itemCap.
        Game.SaveAndRestart(100.0 * Period);
        Game.GoToTheFarm();
        Expect(record.itemCap);

        InventoryHelper.Currency!.Add("key", 5, "test");
        var gems = InventoryHelper.CountOf("key");
        Box.showFastFinishDialog();
        Box.Get<FastFinish>()!.PerformFastFinish();
        Game.Run(3f);
        Assert.Equal(gems - record.fastFinishCost, InventoryHelper.CountOf("key"));
        // The paid eggs are handed over at once, so nothing is left to collect.
        Assert.False(Box.canCollect());
    }

    private void Expect(int eggs)
    {
        // Compares with the count before, as eggs from earlier collections remain in the store.
        var before = Eggs;
        Box.Collect();
        Game.Run(4f);
        Assert.Equal(eggs, Eggs - before);
    }
}
