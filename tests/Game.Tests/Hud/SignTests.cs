/*
 * Checks which numbers, marks and dots appear on the sign of the people, in its rows, in the book
 * and on the map. The tests put letters, messages or prizes straight into the game's managers, let
 * a moment pass for the signs to follow, and read the result from the scene or through BookNow.
 * All of it happens in one shared game, so the constructor sets the level and clears the screen
 * before each case, and tests empty what earlier ones may have left behind.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.HudTests;

/// <summary>
/// A number on a sign stands for what can be collected there, and a mark for a message to the player. What is only new has a quiet dot or number in its row.
/// </summary>
public sealed class SignTests : IClassFixture<StartedGame>
{
    private const string People = "Market_HUD(Clone)/People";

    private static readonly Currency.Item Egg = new() { key = "Egg", amount = 1 };

    private readonly GameDriver game;

    /// <summary>
    /// Runs anew for every case, since xUnit creates an instance for each, while the game behind it
    /// stays the same.
    /// </summary>
    public SignTests(StartedGame started)
    {
        game = started.Play;
        HUD.SetCurrency("level", 14);
        // With the level come the first letters.
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
    }

    [Theory]
    [InlineData("a present", "Mail", "1", "")]
    [InlineData("a greeting", "Mail", "dot", "")]
    [InlineData("a neighbour's wish", "Mail", "dot", "")]
    [InlineData("a message", "Chat", "1", "!")]
    [InlineData("a request", "Friends", "!", "!")]
    [InlineData("a prize", "Ranking", "1", "")]
    public void OnlyMessagesShowOnTheSignOfThePeopleAsTheBookCountsThePresents(string what, string row, string inRow, string onSign)
    {
        // Down to the invitations, this empties each source of a sign, because earlier cases leave
        // letters and messages in the shared game.
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(default);
        NotifyManager.Instance.GetAllMessages();
        foreach (var conversation in ChatManager.Instance.ChatMsgDatas.Values)
            ChatManager.MarkRead(conversation);
        // Walks over a copy, as marking friends as seen may change the collection.
        foreach (var friend in Haoyou.NewFriends.ToList())
            SocialManager.Instance!.MarkAppFriendAsSeen((long)friend.Uid);
        FriendSystemManager.InviteRequestList.Clear();
        AllianceInviteManager.MarkAllInvitesAsViewed();
        game.Run(1f);
        // Proves the clean start; otherwise a leftover could be taken for the thing added below.
        Assert.Equal(("", ""), (SignOf(row), SignOf("")));
        switch (what)
        {
            case "a present":
                LocalMail.Post("Eggs!", Egg);
                break;
            case "a greeting":
                LocalMail.Post("Good morning!");
                break;
            case "a neighbour's wish":
                LocalMail.Ask("Eggs?", 1, Egg, Egg);
                break;
            case "a message":
                NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_FAMILY_INVITE, "Larks"));
                break;
            case "a request":
                FriendSystemManager.InviteRequestList.Add(new MarketFriend("Tobi", 1));
                break;
            default:
                // The text holds the number of the ranking and a 1, separated by a bar.
                NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|1"));
                break;
        }
        game.Run(1f);
        // A present shows "1" in the mail row and nothing on the sign, while a message shows "1"
        // in the chat row and the mark on the sign.
        Assert.Equal((inRow, onSign), (SignOf(row), SignOf("")));
    }

    [Fact]
    public void ANumberIsOnlyRedUntilThePlayerHasLooked()
    {
        var sign = game.Find(People)!;
        var badge = sign.GetInChildren<WQAlertBadge>(includeInactive: true)!;
        badge.UpdateNumAlerts(1);
        Assert.Equal("badge", badge.picture!.SpriteName);
        Pointer.Tap(sign);
        Assert.Equal("badge-seen", badge.picture.SpriteName);
        // A changed number has to turn the badge red again, although the player has looked at the
        // previous one.
        badge.UpdateNumAlerts(2);
        Assert.Equal("badge", badge.picture.SpriteName);
        // The first tap opened the menu; this one closes it for the next test.
        Pointer.Tap(sign);
    }

    [Fact]
    public void APrizeCollectedInTheBookLeavesTheRankings()
    {
        NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.FARMLEVEL}|1"));
        BookNow.Collect($"contest_{RankType.FARMLEVEL}", MarketHud.Instance!.Owner);
        // Another test may have left a market prize in the shared game, and it would keep the
        // row's number alive.
        BookNow.Collect($"contest_{RankType.MARKETSELL}", MarketHud.Instance.Owner);
        game.Run(1f);
        Assert.Equal("", SignOf("Ranking"));
    }

    [Fact]
    public void APrizeThatABeginnerHasSeenAndLeftCanStillBeCollected()
    {
        JourneySteps.All["level"]("1");
        NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|1"));
        // Marks the prize as seen without collecting it, which must not take its line out of the
        // book.
        NotifyManager.Instance.SeePrizes();
        Assert.NotNull(BookNow.LineOf($"contest_{RankType.MARKETSELL}"));
    }

    [Fact]
    public void TheMonthCardsGiftIsInTheBookHoweverLittlePraiseTheMarketHas()
    {
        MarketGiftManager.GetMarketGiftConfByType(MarketGiftType.Xianjin)!.Begin();
        Assert.NotNull(BookNow.LineOf("month-card"));
    }

    [Theory]
    [InlineData("gift")]
    [InlineData("pack_201")]
    public void GiftsThatComeEachDayAreInTheBookOfAPlayerWhoHardlyFarms(string deed)
    {
        JourneySteps.All["level"]("1");
        SuperMarketMgr.AddPrise(100, excuteCallback: true);
        // Only the "pack_201" case needs this pass; for "gift" the praise has to do.
        new MonthPass(201).Begin();
        Assert.NotNull(BookNow.LineOf(deed));
    }

    [Fact]
    public void NoRowComesOrGoesUnderThePlayersHand()
    {
        HUD.SetCurrency("level", 8);
        LocalMail.OpenAll(default);
        game.Run(1f);
        var menu = game.Find(People)!.GetInChildren<Fold>()!;
        menu.Open();
        // Remembers names and positions, so a row that merely slides counts as a change too. A
        // letter that arrives while the menu is open must wait until it is opened again.
        var before = Rows();
        LocalMail.Post("Eggs!", Egg);
        game.Run(1f);
        Assert.Equal(before, Rows());
        menu.Close();
        game.Run(1f);
        menu.Open();
        before = Rows();
        Assert.Contains(before, static row => row.Name == "Mail");
        // The opposite direction: with the letters read, the mail row must still stay until the
        // menu closes.
        LocalMail.OpenAll(default);
        game.Run(1f);
        Assert.Equal(before, Rows());
        menu.Close();

        List<(string Name, Vector3 Place)> Rows() =>
            menu.Owner.GetAllInChildren<HudRow>().FindAll(static row => row.Owner.Active).ConvertAll(static row => (row.Owner.Name, row.Owner.LocalPosition));
    }

    [Fact]
    public void APlaceOnTheMapIsLargerWhileSomethingWaitsThere()
    {
        JourneySteps.All["praise"]("3000");
        // Only a full map has places of different sizes.
        HudEntry.KeepsAll = true;
        var cars = MailSystemServerManager.Instance!;
        // Sends off whatever waits at the cars, so that the first size is the one without anything
        // to do.
        cars.MailAll();
        var before = Size();
        cars.lstMailDatas.Add(new MailData { count = 5 });
        Assert.True(Size() > before);
        cars.MailAll();
        HudEntry.KeepsAll = false;

        float Size()
        {
            // Opens the map afresh for each measurement and closes it again, so the picture
            // reflects what waits at that moment.
            var map = WQUIManager.Instance!.OpenCustomDialog<ValleyMap>()!;
            game.Run(1f);
            var size = map.Owner.Find("Pins/Cars/Picture")!.LocalScale.Y;
            WQUIManager.Instance.CloseAllDialogs(immediately: true);
            return size;
        }
    }

    /// <summary>What the sign of the people shows, or one of its rows if that is there: a number, "!" for the mark, a dot, or nothing.</summary>
    private string SignOf(string row)
    {
        // An empty row means the sign itself. A place that does not exist gives the same empty
        // answer as one that shows nothing.
        var place = row.Length == 0 ? People : $"{People}/{row}";
        return game.Find(place)?.Find("Badge") is { Active: true } badge ? badge.Find("Text")!.Get<Label>()!.Text
            : game.Find(place)?.Find("Mark") is { Active: true } ? "!"
            : game.Find(place)?.Find("Dot") is { Active: true } ? "dot"
            : "";
    }
}
