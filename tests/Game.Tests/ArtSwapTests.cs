using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>Things of the farm that look different from a level on.</summary>
public sealed class ArtSwapTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void EveryScarecrowWakesUpWithTheLevelAndStaysTheSameThing()
    {
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("btn-hud-generalStore");
        game.Run(1f);
        Vector3[] places = [new(-90f, 0f, -45f), new(-90f, 0f, -180f)];
        foreach (var place in places)
            FullFarm.Place("Scarecrow_01", place);
        Assert.Equal(["scarecrow", "scarecrow"], Looks());

        InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(12)!.xpRequirement, "test");
        game.Run(3f);
        Assert.Equal(["scarecrow-awake", "scarecrow-awake"], Looks());
        Assert.Equal(places, WQEntitiesManager.GetWorldEntitiesByProtoId("Scarecrow_01").Select(static made => made.Position).OrderByDescending(static place => place.Z));
        Assert.Empty(game.TakeErrors());

        static IEnumerable<string> Looks() =>
            WQEntitiesManager.GetWorldEntitiesByProtoId("Scarecrow_01").Select(static made => made.GetInChildren<Prop>()!.Sprite);
    }
}
