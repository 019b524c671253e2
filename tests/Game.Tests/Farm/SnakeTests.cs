/*
 * Plays the snake game on the map through the real screen, with key strikes and taps. The test
 * first steers to two apples with Steer, then lets go until the snake ends its run, and finally
 * starts again to try clicks. Steer needs the head's place from its previous call, which the test
 * keeps in a variable passed by reference.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

public sealed class SnakeTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void TheSnakeOnTheMapGrowsWithEachAppleUntilItMeetsTheFence()
    {
        JourneySteps.All["level"]("12");
        game.Run(1f);
        JourneySteps.For(game)["map"]("Snake");
        game.Run(1f);
        game.Tap("Snake(Clone)/Begin");
        var before = game.Find("Snake(Clone)/Meadow/Head")!.LocalPosition;
        // At most 300 steps of a tenth of a second, so a snake that finds nothing ends in a failed
        // check instead of an endless loop.
        for (var tries = 0; game.Text("Eaten/Number") != "2" && tries < 300; tries++)
        {
            game.Run(0.1f);
            Steer(ref before);
        }
        Assert.Equal("2", game.Text("Eaten/Number"));
        Assert.Equal(4, game.Find("Snake(Clone)/Meadow")!.GetAllInChildren<Sprite>().Count(static one => one.SpriteName == "snake-body"));
        // Nobody steers any more, so the snake runs on until the round is over and Begin returns.
        game.WaitFor("Snake(Clone)/Begin", 10f);
        Assert.Equal(GameText.Of("snake_record", 2), game.Text("Snake(Clone)/Record"));

        // The next snake is short again, and the record stays.
        game.Tap("Snake(Clone)/Begin");
        Assert.Equal(("0", GameText.Of("snake_record", 2)), (game.Text("Eaten/Number"), game.Text("Snake(Clone)/Record")));

        // It turns towards a click, but not for one straight ahead.
        var row = Row();
        game.TapAt(300f, -175f);
        game.Run(0.5f);
        // The first click lies on the snake's way, so its height may change by no more than one
        // unit.
        Assert.Equal(row, Row(), 1f);
        game.TapAt(300f, 100f);
        game.Run(0.5f);
        Assert.True(Row() > row + 1f);
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Null(game.Find("Snake(Clone)"));
    }

    private float Row() => game.Find("Snake(Clone)/Meadow/Head")!.LocalPosition.Y;

    /// <summary>Turns towards the apple once the snake is beside it or past it.</summary>
    private void Steer(ref Vector3 before)
    {
        var head = game.Find("Snake(Clone)/Meadow/Head")!.LocalPosition;
        var (moved, way) = (head - before, game.Find("Snake(Clone)/Meadow/Apple")!.LocalPosition - head);
        before = head;
        // The larger part of the last movement tells the direction. A head that hasn't moved
        // counts as going up or down.
        var isAcross = MathF.Abs(moved.X) > MathF.Abs(moved.Y);
        // The sign turns the distance into one measured ahead. Going left with the apple 200 to
        // the left gives 200 and no turn; 25 ahead, or any distance behind, gives less than 30 and
        // turns.
        if (isAcross && way.X * MathF.Sign(moved.X) < 30f)
            game.Strike(way.Y > 0f ? Key.Up : Key.Down);
        else if (!isAcross && way.Y * MathF.Sign(moved.Y) < 30f)
            game.Strike(way.X > 0f ? Key.Right : Key.Left);
    }
}
