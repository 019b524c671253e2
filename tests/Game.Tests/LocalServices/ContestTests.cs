/*
 * Checks that the prizes in RankAward.All match the player's standing when a day or a week ended.
 * A test earns praise or takings, moves the clock past the end, and then runs the game or sells
 * once more so that the change of date is noticed. Ranks fetches a list over the connection, so
 * the tests that disconnect do without it.
 */
using QXFamily;
using QXGame;
using QXRanking;
using Shopvane.LocalServices;

namespace Shopvane.LocalServicesTests;

public sealed class ContestTests : IDisposable
{
    private readonly StartedGame started = new();

    public void Dispose() => started.Dispose();

    [Fact]
    public void PrizesForTheFamilysWeekAwaitThePlayerOnMonday()
    {
        var game = started.Play;
        // Skips nothing if it is Saturday already and six days at most, so the two days away below
        // end on a Monday.
        while (Clock.LocalNow.DayOfWeek != DayOfWeek.Saturday)
            game.Skip(WQTime.DAY);
        game.Run(1f);
        FamilyBook.Instance!.Found("Wrens");
        FamilyBook.Instance.Thank(5000);
        FamilyBook.Instance.ThankForPacket();
        game.SaveAndRestart(2.0 * WQTime.DAY);
        game.WaitFor(static () => RankAward.All.Any(static award => award is { Type: RankType.FAMILYPERSONCONTRIBUTTION, Rank: 1 })
            && RankAward.All.Any(static award => award.Type == RankType.FAMILYREDPACK), "Nobody has counted the player's share", 30f);
    }

    /// <summary>On Sundays nothing is added to the player's share, so neighbours mustn't catch up either.</summary>
    [Fact]
    public void TheRankInTheFamilysContestOnSaturdayNightIsTheOneThatPays()
    {
        const RankType Contest = RankType.FAMILYPERSONCONTRIBUTTION;
        GoToTheLastMinutesOf(Valley.WeekOf(Clock.LocalNow) + 12);
        FamilyBook.Instance!.Found("Wrens");
        // One more than the entry at index 0, which has to put the player first.
        FamilyBook.Instance.Thank(Ranks(Contest)[0].value + 1);
        // From 23:55 on Saturday this leads to 00:05 on Monday, so the whole of Sunday passes in
        // one step.
        Clock.Source.Advance(WQTime.DAY + 10 * WQTime.MINUTE);
        started.Play.Run(1f);
        Assert.Equal(1, RankAward.All.Single(static award => award.Type == Contest).Rank);
    }

    [Fact]
    public void TheRankInTheDaysContestJustBeforeMidnightIsTheOneThatPays()
    {
        const RankType Contest = RankType.MARKETSELL;
        // Tomorrow, because 23:55 today may be over already and the clock would have to go back.
        GoToTheLastMinutesOf(Clock.Today + 1);
        // Aims for the middle of the list: a place other than the first shows that the real rank
        // is carried over.
        SuperMarketMgr.AddIncome((int)(Ranks(Contest)[30].value * 1.01f));
        var shown = Ranks(Contest).Find(static row => row.playerId == SocialNet.UserID)!.playerRank;
        Clock.Source.Advance(10 * WQTime.MINUTE);
        started.Play.Run(1f);
        Ranks(Contest);
        Assert.Equal(shown, RankAward.All.Single(static award => award.Type == Contest).Rank);
    }

    /// <summary>A computer that wakes isn't connected yet when the game adds up what was sold meanwhile.</summary>
    [Fact]
    public void TakingsCountForTheDaysContestWithoutAConnection()
    {
        SocketManager.Instance!.Disconnect();
        SuperMarketMgr.AddIncome(1_000_000);
        Clock.Source.Advance(WQTime.DAY);
        // No frame runs after the clock has moved, so this small sale has to close the day before.
        SuperMarketMgr.AddIncome(1);
        Assert.Contains(RankAward.All, static award => award is { Type: RankType.MARKETSELL, Rank: 1 });
    }

    [Fact]
    public void WhoCollectsThePrizeForAFirstPlaceHearsWhichOneItIs()
    {
        SuperMarketMgr.AddIncome(1_000_000);
        Clock.Source.Advance(WQTime.DAY);
        SuperMarketMgr.AddIncome(1);
        BookNow.Collect("contest_MARKETSELL", HUD.Instance!.Owner);
        started.Play.WaitFor(() => SceneObject.FindFirst<InfoToaster>()?.Description == "Daily takings: place 1", "Nobody tells of the first place", 20f);
    }

    /// <summary>A computer that wakes on Monday only connects again after the game has noticed the new week.</summary>
    [Fact]
    public void PrizesForTheWeekArriveWithoutAConnection()
    {
        var game = started.Play;
        FamilyBook.Instance!.Found("Wrens");
        SocketManager.Instance!.Disconnect();
        Clock.Source.Advance(7 * WQTime.DAY);
        game.Run(1f);
        Assert.Contains(RankAward.All, static award => award.Type == RankType.FAMILYLEVEL);
    }

    private void GoToTheLastMinutesOf(int day)
    {
        // Midnight after the given day, less five minutes: 23:55 on that day.
        var time = DateOnly.FromDayNumber(day + 1).ToDateTime(TimeOnly.MinValue).AddMinutes(-5);
        Clock.Source.Advance((time - Clock.LocalNow).TotalSeconds);
        started.Play.Run(1f);
    }

    /// <summary>Asks for a list as the window does.</summary>
    private List<PlayerRank> Ranks(RankType type)
    {
        started.Play.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        // Without this, the wait below would end at once with the list from an earlier request.
        RankMgr.Instance.mRankList.Remove(type);
        FmRequest.Send(NetProtocols.C_UI_RANK_VIEW, "b", (byte)type);
        started.Play.WaitFor(() => RankMgr.Instance.mRankList.ContainsKey(type), "The list does not come", 20f);
        return RankMgr.Instance.mRankList[type];
    }
}
