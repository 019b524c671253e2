/*
 * Follows red packets from their arrival on the market's HUD to the payment of a share, with a
 * local game server at the other end. Packets come from a neighbour through HandOut or the
 * calendar, or from the player through RedPacketPost. Most tests wait for the News button, open
 * the packet by its seal and compare the gems or the total shown in the list. Tell and TellShares
 * push server messages directly, for answers that ordinary play would not bring at that moment.
 * The connection, the clock and the saved Prefs are shared, so tests close dialogs first and clear
 * what they leave waiting.
 */
using System.Globalization;
using QXNet;
using Shopvane.LocalServices;
using P = QXGame.NetProtocols;

namespace Shopvane.LotteryTests;

/// <summary>The neighbours' red packets, through the game server on this computer.</summary>
[Trait("Process", "Neighbours")]
public sealed class RedPacketTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// The button is on the HUD only while a packet waits, so finding it or not shows whether there
    /// is one.
    /// </summary>
    private const string News = "Market_HUD(Clone)/Packet/Move/News";

    private readonly GameDriver game = started.Play;

    [Fact]
    public void OpeningARedPacketPaysTheListedShareOnce()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        var gems = InventoryHelper.CountOf("key");
        StandIns.Game.RedPackets.HandOut();
        game.WaitFor(News, 60f);
        game.Tap(News);
        game.WaitFor("OpenRedPacket(Clone)");
        game.Run(1f);
        // A list that only shows what others took pays nothing.
        Tell(P.UI_TYPE_RESULT, static part => part.WriteByte(1));
        Assert.Equal(gems, InventoryHelper.CountOf("key"));
        game.Tap("OpenRedPacket(Clone)/Seal");
        game.WaitFor("RedPacketList(Clone)");
        game.Run(4f);
        // The share is random, so the test reads it from the list and expects exactly that many
        // gems in the purse.
        var own = int.Parse(game.Find("RedPacketList(Clone)/Own/Number")!.Get<Label>()!.Text, CultureInfo.InvariantCulture);
        Assert.InRange(own, 1, 21);
        Assert.Equal(gems + own, InventoryHelper.CountOf("key"));
        Assert.Null(game.Find(News));

        JourneySteps.For(game)["close-dialogs"]("");
        // Both places are taken, so the luckiest is known: the row with 8 gets the tag, the row
        // with 3 doesn't. With ten places and only two shares, further down, nobody may have it
        // yet.
        TellShares(own: 5, places: 2, 3, 8);
        Assert.Equal([false, true], SceneObject.FindAll<RedPacketListItem>().Select(static row => row.luckyTag.Active));
        JourneySteps.For(game)["close-dialogs"]("");
        TellShares(own: 5, places: 10, 3, 8);
        Assert.All(SceneObject.FindAll<RedPacketListItem>(), static row => Assert.False(row.luckyTag.Active));
        Assert.Equal(gems + own, InventoryHelper.CountOf("key"));
        JourneySteps.For(game)["close-dialogs"]("");
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void ARedPacketThatIsAlreadyEmptyDisappearsFromTheHud()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        StandIns.Game.RedPackets.HandOut();
        game.WaitFor(News, 60f);
        // A 0 in this message means that nothing is left: the button goes and no dialog opens. The
        // first test sends a 1 instead.
        Tell(P.UI_TYPE_RESULT, static part => part.WriteByte(0));
        Assert.Null(game.Find(News));
        Assert.Null(game.Find("OpenRedPacket(Clone)"));
        // The packet was never opened, so its mark is removed by hand before another test uses the
        // same Prefs.
        Prefs.DeleteKey("MarasRedPacketWaits");
    }

    [Fact]
    public void ARedPacketThatNobodyHasOpenedStaysMarkedOnTheSquare()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        // Unread is a function, so each call counts afresh. The test compares with the count at
        // the start because other messages may be unread, too.
        var square = HudEntry.Find("Chat", HudPlace.Farm).Unread!;
        var messages = square();
        StandIns.Game.RedPackets.HandOut();
        game.WaitFor(News, 60f);
        // Putting the packet away leaves it unopened, so it has to count as one unread message
        // until the server reports it empty.
        MarketHud.Instance!.PutPacketAway();
        Assert.Equal(messages + 1, square());
        Tell(P.UI_TYPE_RESULT, static part => part.WriteByte(0));
        Assert.Equal(messages, square());
        Prefs.DeleteKey("MarasRedPacketWaits");
    }

    [Fact]
    public void ARedPacketShareIsStillPaidAfterALostAnswer()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        game.Run(6f);
        StandIns.Game.RedPackets.HandOut();
        var gems = InventoryHelper.CountOf("key");
        Open();
        StandIns.Game.Server.Answers = AnswerKind.Never;
        game.Tap("OpenRedPacket(Clone)/Seal");
        // Gives the game time to give up on the answer. The dialog must then still be open, with a
        // seal that can be tapped again.
        game.Run(12f);
        StandIns.Game.Server.Answers = AnswerKind.Right;
        Assert.Equal(gems, InventoryHelper.CountOf("key"));
        game.Tap("OpenRedPacket(Clone)/Seal");
        game.WaitFor("RedPacketList(Clone)");
        game.Run(4f);
        // The upper limit is one largest share of 21 gems, and the lower limit shows that the
        // second attempt paid at all.
        Assert.InRange(InventoryHelper.CountOf("key"), gems + 1, gems + 21);
        JourneySteps.For(game)["close-dialogs"]("");

        void Open()
        {
            game.WaitFor(static () => RedPacketNews.Current is not null, "There is no packet", 60f);
            RedPacketNews.Grab();
            game.WaitFor("OpenRedPacket(Clone)");
            game.Run(1f);
        }
    }

    /// <summary>A packet that was paid while offline is sent with the next connection. The server only hands out amounts that are for sale.</summary>
    [Fact]
    public void APacketPaidForOfflineIsSentOnceAfterReconnecting()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        SocketManager.Instance!.Disconnect();
        RedPacketPost.Send(2);
        // The packet counts towards the day's limit as soon as it is paid, although it can't be
        // sent yet.
        Assert.Equal(2, RedPacketPost.LeftToday);
        SocketManager.Instance.Connect();
        game.WaitFor(News, 60f);
        game.Tap(News);
        game.WaitFor("OpenRedPacket(Clone)");
        game.Run(1f);
        game.Tap("OpenRedPacket(Clone)/Seal");
        game.WaitFor("RedPacketList(Clone)");
        Assert.EndsWith("of 666", game.Find("RedPacketList(Clone)/Own/Tip")!.Get<Label>()!.Text);
        JourneySteps.For(game)["close-dialogs"]("");
        // Neither of the next two steps may bring a packet: nothing is owed any more, and the
        // request written by hand asks for an amount that isn't for sale. The one check at the end
        // covers both.
        RedPacketPost.SendOwed();
        QXGame.FmRequest.Send(P.C_UI_PACK_SEND, "liiwwbii", 5L, 3, 4, "Ann", "", (byte)0, 10, 50_000);
        game.Run(2f);
        Assert.Null(game.Find(News));
    }

    /// <summary>Packets are in the saved game until they are opened.</summary>
    [Fact]
    public void UnopenedPacketsComeBackOneByOneAfterARestart()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        RedPacketPost.Send(0);
        game.WaitFor(News, 60f);
        // The first packet is still waiting, so this one is not shown on the HUD but answered with
        // a dialog.
        RedPacketPost.Send(1);
        game.WaitFor("GenericDialog(Clone)", 20f);
        StandIns.Game.RedPackets.HandOut();
        game.SaveAndRestart();
        game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        // The neighbour's packet comes first, although it was handed out last. The player's own
        // follow in the order of sending: kind 0 holds 120 gems and kind 1 holds 280.
        foreach (var gems in (int[])[Valley.Rules.Packets.Gems, 120, 280])
            OpenNext(gems);
        Assert.Null(RedPacketPost.NextGems);
    }

    [Fact]
    public void TheDailyPacketLimitIsResetOnTheSameDateNextYear()
    {
        SocketManager.Instance!.Disconnect();
        RedPacketPost.Send(0);
        // Forgets the packet that was paid while offline, so that connecting again at the end
        // doesn't send it.
        Prefs.SetString("REDP_OWED", "");
        // Moves on by a whole year, to the same day and month. A limit that compared dates without
        // their year would still count the packet as today's.
        Clock.Source.Advance((Clock.LocalNow.AddYears(1) - Clock.LocalNow).TotalSeconds);
        Assert.Equal(RedPacketPost.MostADay, RedPacketPost.LeftToday);
        SocketManager.Instance.Connect();
    }

    /// <summary>One of the player's own packets is still waiting from another day when Mara's evening comes.</summary>
    [Fact]
    public void ANeighboursPacketStillArrivesWhileThePlayersOwnIsWaiting()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        // The next packet comes soon after one that was opened.
        game.Run(6f);
        var (rule, now) = (Valley.Rules.Packets, Clock.LocalNow);
        // The evening lies in the following week, 1 to 13 days ahead. For weekday 6, seen from a
        // Wednesday (3), that is 7 + 6 - 3 = 10 days. One hour after FromHour is inside the time
        // for handing out.
        var evening = now.Date.AddDays(7 + rule.MaraOnWeekday - (int)now.DayOfWeek).AddHours(rule.FromHour + 1);
        // Puts a packet of kind 0, with 120 gems, into the saved queue as if it had been left
        // there. Mara's is expected before it.
        Prefs.SetString("REDP_WAITING", "0");
        Clock.Source.Advance((evening - now).TotalSeconds);
        foreach (var gems in (int[])[Valley.Rules.Packets.Gems, 120])
            OpenNext(gems);
    }

    [Fact]
    public void MarasPacketWaitsForAPlayerWhoWasNotThereOnHerEvening()
    {
        JourneySteps.For(game)["close-dialogs"]("");
        game.WaitFor(SocketManager.IsOnline, "The game server does not answer", 20f);
        // Other tests may have had this Saturday's packet.
        var sundayInAWeek = Clock.Today + 14 - (int)Clock.LocalNow.DayOfWeek;
        // The day is a Sunday, 8 to 14 days ahead; from a Wednesday (3) it is 11 days. The
        // Saturday before it is thus at least a week away, and its packet can't have been opened
        // yet.
        ValleyPost.Deliver(sundayInAWeek, 0, []);
        OpenNext(Valley.Rules.Packets.Gems);
    }

    /// <param name="gems">The number of gems that the packet must hold.</param>
    private void OpenNext(int gems)
    {
        // Dialogs are closed only after the button has appeared, because one may have opened
        // during the wait and would cover it. The total at the end of the tip tells which packet
        // was opened.
        game.WaitFor(News, 120f);
        JourneySteps.For(game)["close-dialogs"]("");
        game.Tap(News);
        game.WaitFor("OpenRedPacket(Clone)");
        game.Run(1f);
        game.Tap("OpenRedPacket(Clone)/Seal");
        game.WaitFor("RedPacketList(Clone)");
        Assert.EndsWith($"of {gems}", game.Find("RedPacketList(Clone)/Own/Tip")!.Get<Label>()!.Text);
        JourneySteps.For(game)["close-dialogs"]("");
    }

    /// <summary>
    /// Pushes a list of shares without any packet being opened. The numbers carry no names, so
    /// their order and widths must match what the game reads: four numbers at the head, among them
    /// the places, the own share and the count of rows, then six fields for each row.
    /// </summary>
    private void TellShares(int own, int places, params int[] shares) => Tell(P.UI_TYPE_LIST, part =>
    {
        foreach (var number in (ReadOnlySpan<int>)[30, places, own, shares.Length])
            part.WriteInt32(number);
        foreach (var share in shares)
        {
            part.WriteInt64(5);
            part.WriteInt32(3);
            part.WriteInt32(4);
            part.WriteString16("");
            part.WriteString16("Ann");
            part.WriteInt32(share);
        }
    });

    /// <summary>
    /// Sends a message that the game didn't ask for: the type first, then whatever write adds. The
    /// two seconds let the game handle it, so callers can check the result at once.
    /// </summary>
    private void Tell(ushort type, Action<DataStream> write)
    {
        StandIns.Game.Server.Push(LocalGameLogic.Lite(0, part =>
        {
            part.WriteUInt16(type);
            write(part);
        }));
        game.Run(2f);
    }
}
