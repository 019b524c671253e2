namespace Shopvane.Tests;

public sealed class StarPlanTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void EveryListBringsBothStarsWhomThePlayerKnows()
    {
        MarketStarNpcManager.setNpcUnlock(0);
        MarketStarNpcManager.setNpcUnlock(1);
        var stars = MarketStarNpcManager.Instance!;
        for (var list = 0; list < 6; list++)
        {
            Assert.True(stars.toNextTask());
            Assert.Equal([0, 1], stars.getTaskList().Expected.Select(static visit => visit.NpcID).Order());
        }
        game.Run(1f);
        // The first has been here: the window tells when she comes again.
        var first = stars.getTaskList().taskList.Find(static visit => visit.NpcID == 0)!;
        first.TaskState = StarNpcTaskState.DoneSuccess;
        Assert.InRange(stars.SecondsToVisitOf(first.npcConfig), first.npcConfig.countDownValue + 120f, 3600f);
    }
}
