/*
 * Watches the street for 150 seconds of game time, noting once a second who is walking from where
 * to where, and then checks the number of people and of their ways.
 */
namespace Shopvane.Tests;

public sealed class PedestrianTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void TenAtMostStrollDownTheStreetAndComeAgain()
    {
        // A set, so a walk seen in several seconds counts once.
        var walks = new HashSet<(MarketNpcPedestrain, MarketPathWaypoint?, MarketPathWaypoint?)>();
        var walkers = new List<MarketNpcPedestrain>();
        for (var second = 0; second < 150; second++)
        {
            game.Run(1f);
            // Includes inactive walkers, who count as people but not as walking.
            walkers = SuperMarket.Instance!.PathMgr.Huojia.GetAllInChildren<MarketNpcPedestrain>(true);
            foreach (var walker in walkers)
                if (walker.Owner.Active)
                    walks.Add((walker, walker.BornPoint, walker.targetPoint));
        }
        Assert.InRange(walkers.Count, 5, 10);
        // More ways than people means that walkers set out again on a different way.
        Assert.True(walks.Count > walkers.Count, $"{walkers.Count} people walked {walks.Count} ways");
    }
}
