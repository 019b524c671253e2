using Shopvane.LocalServices;

namespace Shopvane.Tests;

public sealed class ReadyBubbleTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void OfManyReadyThingsSixAreLarge()
    {
        game.GoToTheFarm();
        var manager = WQGuitarPickManager.Instance!;
        var things = Enumerable.Range(0, 16).Select(static i => new SceneObject($"Thing {i}") { Position = new System.Numerics.Vector3(-700f + 90f * i, 0f, 0f) }).ToList();
        var bubbles = things.ConvertAll(thing => manager.SpawnPick(thing, 0f, "coin")!.Get<WQUIFollowTarget>()!);
        game.Run(1f);
        Assert.Equal(6, CountLarge());
        var large = bubbles.FindAll(static one => one.Share == 1f);
        game.Run(2f);
        Assert.Equal(large, bubbles.FindAll(static one => one.Share == 1f));

        int CountLarge() => manager.GetReadyPicks().Count(static pick => pick.Get<WQUIFollowTarget>()!.Share == 1f);
    }
}
