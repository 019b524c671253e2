/*
 * Plays the raffle against the local game server: joining, the draw while the player is away, and
 * collecting a ticket's gems exactly once, even when answers get lost. Most steps send a question
 * and then let game time pass until the answer has changed the state of Raffle. The clock is moved
 * by days to bring on a draw, and the server's Answers switch decides whether replies arrive. The
 * last test draws winners directly from LocalRaffle and checks the odds.
 */
using QXGame;
using QXNet;
using Shopvane.LocalServices;

namespace Shopvane.LotteryTests;

public sealed class RaffleTests(StartedGame game) : IClassFixture<StartedGame>
{
    private static int Gems => InventoryHelper.CountOf("key");

    [Fact]
    public void ARaffleTicketIsDrawnWhileThePlayerIsAwayAndPaysOnce()
    {
        JourneySteps.All["level"]("6");
        Ask();
        var prize = Raffle.Prizes[5];
        var gems = Gems;
        Raffle.Join(prize);
        game.Play.Run(1f);
        game.Play.Tap("GenericDialog(Clone)/Buttons/First");
        // Prizes[5] is read anew each time, while prize must keep the number from before joining,
        // or the wait would never end.
        WaitFor(() => Raffle.Prizes[5].num > prize.num);
        Assert.Equal((gems - Raffle.Cost, Raffle.TicketsADay - 1), (Gems, Raffle.TicketsLeft));

        game.Play.SaveAndRestart(secondsLater: 3 * WQTime.DAY);
        // The player is told without looking at the raffle.
        WaitFor(static () => BookNow.LineOf("raffle") is { IsReady: true });
        // In three days all six pools have filled up, which is announced only once.
        WaitFor(static () => News() > 0);
        Assert.Equal(1, News());
        Assert.Equal(Raffle.TicketsADay, Raffle.TicketsLeft);
        var ticket = Raffle.Tickets.Single(static one => !one.isCollected);
        // The draw is left to chance, so both outcomes are accepted: a winning ticket holds 360
        // gems, a losing one 9.
        Assert.Equal((5, ticket.isWon ? 360 : 9), (ticket.id, ticket.num));
        gems = Gems;
        // Collects twice without waiting for an answer in between; the gems may still arrive only
        // once.
        BookNow.Collect("raffle", HUD.Instance!.Owner);
        BookNow.Collect("raffle", HUD.Instance.Owner);
        WaitFor(static () => Raffle.ToCollect == 0);
        game.Play.Run(2f);
        Assert.Equal(gems + ticket.num, Gems);
        Ask();
        game.Play.Run(1f);
        Assert.Equal(gems + ticket.num, Gems);
    }

    /// <summary>The ticket counts as collected at the server, but the answer with its gems was lost.</summary>
    [Fact]
    public void CollectedGemsStillArriveIfTheServersAnswerWasLost()
    {
        HUD.SetCurrency("key", 100);
        Ask();
        StandIns.Game.Server.Answers = AnswerKind.Never;
        Raffle.Join(Raffle.Prizes[5]);
        game.Play.Run(1f);
        game.Play.Tap("GenericDialog(Clone)/Buttons/First");
        game.Play.Run(4f);
        Clock.Source.Advance(10 * 86400);
        StandIns.Game.Server.Answers = AnswerKind.Right;
        // The ticket can only turn up here if the server accepted it, although its answer to Join
        // never came.
        WaitFor(static () => HasToCollect(1));
        var (ticket, gems) = (Raffle.Tickets.Single(static one => !one.isCollected), Gems);
        StandIns.Game.Server.Answers = AnswerKind.Never;
        Raffle.Collect(ticket);
        game.Play.Run(4f);
        Assert.Equal(gems, Gems);
        StandIns.Game.Server.Answers = AnswerKind.Right;
        WaitFor(static () => HasToCollect(0));
        Ask();
        game.Play.Run(4f);
        Assert.Equal(gems + ticket.num, Gems);
    }

    [Fact]
    public void EveryRaffleTicketHasTheSameChanceOfWinning()
    {
        // Each of the 40 tickets should win 2,500 of 100,000 draws, with a standard deviation of
        // about 49, so the limits lie some four deviations away. OfType drops the draws that none
        // of the three own tickets won.
        var won = Enumerable.Range(0, 100_000).Select(static _ => LocalRaffle.Winner(own: 3, all: 40)).OfType<int>().CountBy(static ticket => ticket).ToList();
        Assert.Equal(3, won.Count);
        Assert.All(won, static ticket => Assert.InRange(ticket.Value, 2300, 2700));
    }

    private static int News() => ChatManager.Instance.WorldMsgDatas.Count(static said => said.name.Length == 0);

    private void Ask()
    {
        WaitFor(static () => NetworkManager.Connector is { IsConnected: true });
        Raffle.Ask();
        // This holds at once if the prizes are known from an earlier answer, so callers that need
        // the new answer let more time pass.
        WaitFor(static () => Raffle.Prizes.Count == Raffle.Pools);
    }

    /// <summary>Asks again each time: while the game reconnects after a silence, its questions get lost.</summary>
    private static bool HasToCollect(int tickets)
    {
        Raffle.Ask();
        return Raffle.ToCollect == tickets;
    }

    private void WaitFor(Func<bool> condition) => game.Play.WaitFor(condition, "The server does not answer", 100f);
}
