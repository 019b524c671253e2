/*
 * Puts scarecrows on the farm, raises the player to level 12 and compares the sprites before and
 * after. Looks reads the sprites of all scarecrows that stand there, and ReachLevel12 earns the
 * experience and lets the game run until the swap is done. One test leaves them standing, the
 * other holds one in the hand meanwhile.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>Some things on the farm look different from a certain level on.</summary>
public sealed class ArtSwapTests : IDisposable
{
    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public ArtSwapTests() => game = started.Play;

    public void Dispose() => started.Dispose();

    [Fact]
    public void ReachingLevel12WakesEveryScarecrowInItsPlace()
    {
        game.GoToTheFarm();
        Vector3[] places = [new(-90f, 0f, -45f), new(-90f, 0f, -180f)];
        foreach (var place in places)
            FullFarm.Place("Scarecrow_01", place);
        Assert.Equal(["scarecrow", "scarecrow"], Looks());

        ReachLevel12();
        Assert.Equal(["scarecrow-awake", "scarecrow-awake"], Looks());
        var awake = WQEntitiesManager.GetWorldEntitiesByProtoId("Scarecrow_01").Select(static made => made.Position);
        // Sorted by falling Z, because the swap may change the order of the entities; -45 comes
        // before -180, as in the list of places.
        Assert.Equal(places, awake.OrderByDescending(static place => place.Z));
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void AScarecrowBeingMovedWakesUpOnlyAfterItIsPutDown()
    {
        game.GoToTheFarm();
        FullFarm.Place("Scarecrow_01", new Vector3(-90f, 0f, -45f));
        WQEntitiesManager.GetWorldEntitiesByProtoId("Scarecrow_01").Single().Get<HoldToEdit>()!.StartEdit();
        ReachLevel12();
        var hand = EntityPlacementController.Instance!;
        Assert.True(hand.IsEntitySelected());
        // The one in the hand keeps its old look, so the swap doesn't pull it away from the
        // player.
        Assert.Equal(["scarecrow"], Looks());

        hand.PlacementDone(confirm: true);
        game.Run(0.1f);
        Assert.Equal(["scarecrow-awake"], Looks());
        Assert.IsType<PlayState>(WQGameStateManager.Instance!.CurrentState);
    }

    private static IEnumerable<string> Looks() =>
        WQEntitiesManager.GetWorldEntitiesByProtoId("Scarecrow_01").Select(static made => made.GetInChildren<Prop>()!.Sprite);

    private void ReachLevel12()
    {
        // Adds the whole requirement of level 12, which suffices whatever was earned before.
        InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(12)!.xpRequirement, "test");
        game.Run(3f);
    }
}
