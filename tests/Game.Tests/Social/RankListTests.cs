/*
 * Checks the leaderboards from the server's answer to the rows on screen, and the prizes that
 * contests bring. Most tests send a request or open RanklistPanel, wait until the answer has
 * reached RankMgr.mRankList or the window, and compare the two. The tests share one StartedGame,
 * so the constructor waits for the connection and closes dialogs, and Dispose puts back the kind
 * of leaderboard and the server's own answers. Prizes arrive as inbox messages, which RankAward
 * reads and RankAwardPanle pays out.
 */
using QXFamily;
using QXGame;
using QXRanking;
using Shopvane.LocalServices;
using Shopvane.NetTests;
using P = QXGame.NetProtocols;

namespace Shopvane.SocialTests;

/// <summary>Leaderboards, through the game server on this computer.</summary>
public sealed class RankListTests : IClassFixture<StartedGame>, IDisposable
{
    private const string Lists = "RankLists(Clone)", Me = Lists + "/Me", Rows = Lists + "/List/List/Cards", Prize = "RankAward(Clone)";

    /// <summary>
    /// Covers two kinds of damage. A missing number is read as -1 and an unreadable one as 0: the
    /// player's rank "first" becomes 0 and the missing score -1, while Ann's score "1e99" becomes
    /// 0. The bare 1 in the data is no row and is skipped.
    /// </summary>
    private const string FaultyList =
        """{"status":1,"myRank":{"uid":7,"rank":"first"},"data":[1,{"score":12.5},{"uid":"8","nickname":"Ann","rank":2,"score":"1e99"}]}""";

    private readonly GameDriver game;

    public RankListTests(StartedGame started)
    {
        game = started.Play;
        WaitForServer(SocketManager.IsOnline);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>
    /// Counts rows that are switched on, as the list can also hold inactive ones.
    /// </summary>
    private int ShownRows => game.Find(Rows)!.Children.ToList().Count(static row => row.Active);

    public void Dispose()
    {
        GlobalConfigSingleton.config.useNewRank = false;
        // One test replaces the server's answer to a request for ranks. Serving them again here
        // keeps that answer out of the tests that follow.
        LocalRanks.Serve(StandIns.Game);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MorePraiseRaisesThePlayersRankInEitherKindOfLeaderboard(bool isPublisher)
    {
        GlobalConfigSingleton.config.useNewRank = isPublisher;
        var before = SuperMarketMgr.Instance.mPrise;
        // Without praise the player has no place, so the rank reads "?" and the list doesn't hold
        // them.
        SuperMarketMgr.Instance.mPrise = 0;
        Open();
        Assert.Equal("?", Text("Rank"));
        var last = RankMgr.Instance.mRankList[RankType.MARKETLEVEL];
        Assert.Equal(last.OrderByDescending(static row => row.value), last);
        Assert.DoesNotContain(last, static row => row.playerId == SocialNet.UserID);

        // With the same praise as the fifth, the player takes the fifth place.
        SuperMarketMgr.Instance.mPrise = last[4].value;
        Open();
        Assert.Equal(("5", GameRegister.getPlayerName()), (Text("Rank"), Text("Name")));
        // The test needs the new answer to come as a new list, since the old one still tells who
        // was fifth. That neighbour has moved from index 4 to index 5 and now has rank 6.
        var now = RankMgr.Instance.mRankList[RankType.MARKETLEVEL];
        Assert.Equal((SocialNet.UserID, last[4].playerName, 6), (now[4].playerId, now[5].playerName, now[5].playerRank));
        Assert.Equal(now.Count, ShownRows);
        SuperMarketMgr.Instance.mPrise = before;
    }

    /// <summary>The market's contests pay them from the first day.</summary>
    [Fact]
    public void TheBoardOnTheFarmShowsTheListsToBeginnersToo()
    {
        JourneySteps.All["level"]("1");
        // Single also fails if the scene has no ranking board or more than one.
        SceneObject.FindAll<FamilyTouchTap>().Single(static board => board.isRanking).OnTap();
        Assert.NotNull(game.Find(Lists));
    }

    [Fact]
    public void NeighboursTakingsStayWithinReachForYears()
    {
        // Ten years may bring at most a fifth more than two years do: if the best after 730 days
        // is 1000, the best after 3650 must lie between 1 and 1200.
        Assert.InRange(BestAfter(3650L), 1, BestAfter(730L) * 1.2f);

        int BestAfter(long days)
        {
            ValleyBook.Instance!.RestoreFromBlobData(new OrderedMap { ["daysPlayed"] = days });
            // Without this the wait would end at once on the list from the call before.
            RankMgr.Instance.mRankList.Remove(RankType.MARKETSELL);
            FmRequest.Send(P.C_UI_RANK_VIEW, "b", (byte)RankType.MARKETSELL);
            WaitForServer(static () => RankMgr.Instance.mRankList.ContainsKey(RankType.MARKETSELL));
            return RankMgr.Instance.mRankList[RankType.MARKETSELL].Max(static row => row.value);
        }
    }

    [Fact]
    public void SettingTheClockBackNeverPaysAWeeksPrizeTwice()
    {
        const double Week = 7.0 * WQTime.DAY;
        // Enough praise to win a place, since a player without a prize would make the comparisons
        // below meaningless.
        SuperMarketMgr.Instance.mPrise = Math.Max(SuperMarketMgr.Instance.mPrise, 100_000);
        var before = PrizesAfter(0.0);
        var after = PrizesAfter(Week);
        Assert.True(after > before);
        Assert.Equal(after, PrizesAfter(-Week));
        // The clock has gone from week 0 to 1, back to 0 and to 1 again. Week 1 was paid the first
        // time, so the count stays.
        Assert.Equal(after, PrizesAfter(Week));
        // A clock that was far ahead doesn't delay the next contest.
        after = PrizesAfter(60.0 * Week);
        Assert.Equal(after, PrizesAfter(-60.0 * Week));
        // The clock stood at week 61 and is now at week 2. This has to pay, so remembering just
        // the latest week ever paid would not be enough.
        Assert.True(PrizesAfter(Week) > after);

        int PrizesAfter(double seconds)
        {
            Clock.Source.Advance(seconds);
            FmRequest.Send(P.C_UI_RANK_VIEW, "b", (byte)RankType.MARKETLEVEL);
            game.Run(2f);
            // The bar at the end keeps a type numbered 1 from also matching 12.
            var contest = $"{(int)RankType.MARKETLEVEL}|";
            return NotifyManager.GetAllRankMessages().Count(message => message.content.StartsWith(contest, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void ALateAnswerDoesNotReplaceTheSelectedLeaderboard()
    {
        Open();
        var panel = RanklistPanel.instance!;
        panel.Select(RankType.MARKETSELL);
        panel.Select(RankType.FARMLEVEL);
        // An answer without rows for the list that was left. If the panel accepted it, no rows
        // would be shown and the count below would differ.
        panel.GotRankCallback(RankType.MARKETSELL, CommonRankData.Parse("""{"myRank":{"uid":"7","rank":1,"score":5},"data":[]}"""));
        WaitForServer(static () => RankMgr.Instance.mRankList.ContainsKey(RankType.FARMLEVEL) && RankMgr.Instance.mRankList.ContainsKey(RankType.MARKETSELL));
        Assert.Equal(RankMgr.Instance.mRankList[RankType.FARMLEVEL].Count, ShownRows);
    }

    [Fact]
    public void BetweenContestsACountdownToTheNextOneIsShown()
    {
        InventoryHelper.Currency!.Add("level", 5, "");
        Open();
        var asked = 0;
        // Replaces the answer after the lists are open, so that asked counts from the tap on this
        // tab. The list is reported as closed, with 65 seconds to go.
        StandIns.Game.Add(P.C_UI_RANK_VIEW, _ =>
        {
            asked++;
            return [ServerModuleTests.Module(P.UI_TYPE_VIEW_RANK, "bii", (byte)RankType.FAMILYREDPACK, -1, 65)];
        });
        game.Tap(Lists + "/Tabs/Packets");
        WaitForServer(() => game.Find(Lists + "/Closed") is not null);
        game.Run(10f);
        // 65 seconds less the 10 that have passed.
        Assert.Contains("55", game.Find(Lists + "/Closed/Text")!.Get<Label>()!.Text);
        Assert.Equal("?", Text("Rank"));
        Assert.Equal(1, asked);
        // 10 and 58 seconds exceed the 65, so the panel has to ask a second time by itself, and
        // not before.
        game.Run(58f);
        WaitForServer(() => asked == 2);
        InventoryHelper.Currency.Remove("level", 5, "");
    }

    [Fact]
    public void APrizeWaitsBehindItsTabAndIsPaidOnce()
    {
        var gems = InventoryHelper.CountOf("key");
        // The place is a word and not a number, yet the message counts as a prize.
        SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_RANK, "5|second");
        Assert.Equal(1, NotifyManager.Instance.UnseenPrizes);
        Open();
        // This contest ends while the lists are open.
        SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_RANK, "5|4");
        SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_RANK, "5|2");
        Assert.Equal(0, NotifyManager.Instance.UnseenPrizes);
        game.WaitFor(Lists + "/Tabs/Day/Prize");
        game.Tap(Lists + "/Tabs/Day");
        game.WaitFor(Prize);
        game.Run(1f);
        var dialog = game.Find(Prize)!.Get<RankAwardPanle>()!;
        // The second call stands for a double tap. Three gems are paid in total, so it adds
        // nothing.
        dialog.OnCollect();
        dialog.OnCollect();
        game.WaitFor(() => game.Find(Prize) == null, "The prize stays open");
        game.Run(5f);
        Assert.Equal(gems + 3, InventoryHelper.CountOf("key"));
        Assert.Null(game.Find(Lists + "/Tabs/Day/Prize"));
    }

    [Fact]
    public void CollectingAPrizeThatIsGoneClosesItsWindowAndPaysNothing()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.FAMILYLEVEL}|2");
        var gems = InventoryHelper.CountOf("key");
        var dialog = WQUIManager.Instance!.OpenCustomDialog<RankAwardPanle>()!;
        dialog.Setup(RankAward.All.Single());
        // Takes the family's prize out of the inbox while the dialog still holds it. Collecting
        // must notice that and close without paying.
        SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_FAMILY_FORCEEXIT, "Oaks");
        dialog.OnCollect();
        game.WaitFor(() => game.Find(Prize) == null, "The prize stays open");
        Assert.Equal(gems, InventoryHelper.CountOf("key"));
    }

    [Fact]
    public void EveryContestPlaceUpTo100WinsAPrize()
    {
        foreach (var type in new[] { RankType.FARMLEVEL, RankType.MARKETLEVEL, RankType.MARKETSELL })
            for (var place = 1; place <= 100; place++)
                Assert.All(new RankAward(type, place, new FmMessage(0, 0, 0, "")).Items.DefaultIfEmpty(), item =>
                    Assert.True(item is { amount: > 0 } && ItemManager.Instance!.GetItem(item.key) is not null, $"{type} {place}"));
    }

    /// <summary>The publisher's answers come from outside. Whatever is wrong in them, the rest still counts.</summary>
    [Theory]
    [InlineData(FaultyList, "7 0 -1", "-1 12.5", "2 0")]
    [InlineData("""{"status":0,"myRank":{"uid":7},"data":[{"score":12.5}]}""", null)]
    [InlineData("""{"myRank":[],"data":{}}""", null)]
    [InlineData("no list", null)]
    [InlineData("", null)]
    public void AFaultyPublisherLeaderboardIsReadAsFarAsPossible(string answer, string? own, params string[] rows)
    {
        var list = CommonRankData.Parse(answer);
        // Written with the invariant culture, so that 12.5 keeps its point whatever the computer's
        // language. A null means that no row for the player could be read.
        Assert.Equal(own, list.myRank is { } me ? FormattableString.Invariant($"{me.uid} {me.rankNum} {me.score}") : null);
        Assert.Equal(rows, list.ranks.Select(static row => FormattableString.Invariant($"{row.rankNum} {row.score}")));
        // The text is kept as it came, even when nothing in it could be read.
        Assert.Equal(answer, list.data);
    }

    private string Text(string name) => game.Find($"{Me}/{name}")!.Get<Label>()!.Text;

    /// <summary>
    /// Opens the lists afresh. The old window must be gone first, or its row would be found and an
    /// outdated rank read.
    /// </summary>
    private void Open()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(() => game.Find(Lists) == null, "The lists stay open");
        WQUIManager.Instance!.OpenCustomDialog<RanklistPanel>();
        // The player's own row is hidden until the server has answered.
        game.Run(0.5f);
        WaitForServer(() => game.Find(Me) is not null);
    }

    private void WaitForServer(Func<bool> hasAnswered) => game.WaitFor(hasAnswered, "The game server does not answer", 20f);
}
