/*
 * Calls ValleyPost.Deliver with a chosen day, a number of days away and a list of promises, then
 * looks at what lies in LocalMail.Letters. The tests share one running game, so letters, wishes,
 * friends and goods outlast the test that made them. That is why most tests empty the mailbox
 * before they count, and why those that add friends remove them again. Tests about the next day
 * let the game deliver by itself, by skipping a day.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.LocalServicesTests;

/// <summary>The neighbours' letters, and how many of them wait after a long time away.</summary>
public sealed class ValleyPostTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// The day of delivery counts along with the days away: 0 away gives 1 seed and 2 away give 3.
    /// From there the limit holds, so 4 and 400 days away also give 3.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "")]
    [InlineData(2, 3, "")]
    [InlineData(4, 3, "Three days without you!")]
    [InlineData(400, 3, "There you are!")]
    public void AfterALongAbsenceNeighboursSendSeedsForAtMostThreeDays(int away, int seeds, string first)
    {
        JourneySteps.For(game)["level"]("5");
        LocalMail.OpenAll(Vector3.Zero);
        // Skips to a day without a feast or parcels.
        game.Skip((float)(new DateTime(2027, 5, 3, 12, 0, 0) - Clock.LocalNow).TotalSeconds);
        // The skip can bring post of its own, whose seeds would be counted below.
        LocalMail.OpenAll(Vector3.Zero);
        ValleyPost.Deliver(Clock.Today, away, []);
        Assert.StartsWith(first, LocalMail.Letters[^1].desc, StringComparison.Ordinal);
        var rewards = LocalMail.Letters.SelectMany(static letter => letter.Rewards).ToList();
        Assert.All(rewards, static reward => Assert.True(reward.amount > 0 && ItemManager.Instance!.GetItem(reward.key) is not null));
        // Compares the first lines only, so two letters that open with the same words fail even if
        // they end differently.
        Assert.Distinct(LocalMail.Letters.Select(static letter => letter.desc.Split('\n')[0]));
        // If a neighbour writes the same on two days, it is one letter with two seeds.
        Assert.Equal(seeds, rewards.Where(static reward => reward.key == "speedseed").Sum(static reward => reward.amount));
    }

    [Fact]
    public void ADoubleClickOnALetterGivesNothingToTheNextWriter()
    {
        // Lets the day's own post arrive first.
        game.Run(1f);
        // Wishes go first, because OpenAll leaves a letter in the mailbox while the player lacks
        // the goods it asks for.
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(Vector3.Zero);
        JourneySteps.All["have"]("Wheat_01 5");
        LocalMail.Ask("Two sheaves, please", 1, new Currency.Item { key = "Wheat_01", amount = 2 }, new Currency.Item { key = "coin", amount = 50 });
        LocalMail.Post("Hello");
        WQUIManager.Instance!.OpenCustomDialog<MailReceive>();
        game.Tap("Mail(Clone)/Take");
        game.Run(0.1f);
        // Taps the same spot a tenth of a second later, when the next letter may have moved up
        // under the pointer.
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        // Only the greeting may be gone. Had the second tap granted the wish, no letter and 5 - 2
        // = 3 sheaves would be left.
        Assert.Equal((1, 5), (LocalMail.Count, InventoryHelper.CountOf("Wheat_01")));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        // The wish is still unanswered and would wait in the mailbox for the next test.
        LocalMail.ForgetWishes();
    }

    [Fact]
    public void ANeighboursWishIsPaidWhenGrantedAndOtherwiseWaitsForTheNextOne()
    {
        JourneySteps.For(game)["level"]("12");
        // Lets the day's own post arrive first.
        game.Run(1f);
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(Vector3.Zero);
        var today = Clock.Today;
        // With wishes every 2 days, an odd day number such as 739001 becomes 739002 and an even
        // one stays, so this is a day on which neighbours ask.
        var evenDay = today + today % Valley.Rules.AsksForGoods.EveryDays;
        ValleyPost.Deliver(evenDay, 0, []);
        var letter = Assert.Single(LocalMail.Letters, static letter => letter.Wish is not null);
        var (wish, pay) = (letter.Wish!, letter.Rewards.Single().amount);
        // One piece too few: neither opening the letter itself nor opening all may take the goods,
        // pay, or change the letter.
        JourneySteps.All["have"]($"{wish.key} {wish.amount - 1}");
        LocalMail.Open(letter, Vector3.Zero);
        LocalMail.OpenAll(Vector3.Zero);
        Assert.Equal(letter.Write(), Assert.Single(LocalMail.Letters).Write());
        Assert.Equal(wish.amount - 1, InventoryHelper.CountOf(wish.key));

        // This sets the stock and doesn't add to it. For a wish of 5 the player now holds 6, and 1
        // must be left once it is granted.
        JourneySteps.All["have"]($"{wish.key} {wish.amount + 1}");
        // Lets whatever is still on its way arrive before the coins are counted, so that it isn't
        // taken for the pay.
        game.Run(8f);
        var coins = InventoryHelper.CountOf("coin");
        LocalMail.Open(letter, Vector3.Zero);
        game.Run(8f);
        Assert.Equal((1, 0), (InventoryHelper.CountOf(wish.key), LocalMail.Count));
        // A lower bound, since other coins may come in during the eight seconds.
        Assert.True(InventoryHelper.CountOf("coin") >= coins + pay);

        ValleyPost.Deliver(evenDay, 0, []);
        letter = LocalMail.Letters.Single(static letter => letter.Wish is not null);
        // A player who is there once a day brings what had to be made first.
        ValleyPost.Deliver(evenDay + 1, 0, []);
        // The day after is no day for wishes, so the same letter must still be there, unchanged.
        Assert.Equal(letter.Write(), LocalMail.Letters.Single(static letter => letter.Wish is not null).Write());
        // Now neighbours ask again, and the mailbox must still hold one wish, not the old and a
        // new one side by side.
        ValleyPost.Deliver(evenDay + 2, 0, []);
        Assert.Single(LocalMail.Letters, static letter => letter.Wish is not null);
        // One who is only there every other day also gets wishes.
        LocalMail.ForgetWishes();
        // Delivered on the odd day, but one day away reaches back to the even day, whose wish must
        // not be lost.
        ValleyPost.Deliver(evenDay + 1, 1, []);
        Assert.Single(LocalMail.Letters, static letter => letter.Wish is not null);
    }

    /// <summary>
    /// 3 March 2027 is a Wednesday. From the 5th, one day away reaches back only to Thursday, two
    /// days reach the Wednesday, and from the 9th it takes six. Parcels therefore wait longer than
    /// the three days for which seeds are sent.
    /// </summary>
    [Theory]
    [InlineData(5, 0, false)]
    [InlineData(5, 1, false)]
    [InlineData(5, 2, true)]
    [InlineData(9, 6, true)]
    public void WednesdaysParcelsAlsoReachAPlayerWhoComesLater(int day, int away, bool isParcelThere)
    {
        JourneySteps.For(game)["level"]("5");
        game.Run(1f);
        LocalMail.OpenAll(Vector3.Zero);
        // The list is fixed here because Take is lazy: counted again later, it could name other
        // people than those who were befriended.
        var (friends, added) = (FriendSystemServerManager.Instance!, Valley.Strangers.Take(Valley.Rules.Parcels.FriendsForEach).ToList());
        added.ForEach(one => friends.AddFriend(one.Id, initiative: true));
        ValleyPost.Deliver(DateOnly.FromDateTime(new DateTime(2027, 3, day)).DayNumber, away, []);
        // Comes before the assertion, so that a failure doesn't leave these friends to the other
        // tests.
        added.ForEach(one => friends.DeleteFriend(one.Id));
        // Leaves out letters with a wish, whose rewards are pay and not presents.
        var presents = LocalMail.Letters.Where(static letter => letter.Wish is null).SelectMany(static letter => letter.Rewards);
        Assert.Equal(isParcelThere, presents.Any(static reward => reward.key.EndsWith("_01", StringComparison.Ordinal)));
        LocalMail.OpenAll(Vector3.Zero);
    }

    /// <summary>
    /// Two days away on the 26th reach back to the 24th, when the greeting is sent. Without an
    /// absence the 26th brings none.
    /// </summary>
    [Theory]
    [InlineData(24, 0, true)]
    [InlineData(26, 2, true)]
    [InlineData(26, 0, false)]
    public void GreetingsForAFeastWaitForAPlayerWhoMissedIt(int day, int away, bool isThere)
    {
        JourneySteps.For(game)["level"]("5");
        game.Run(1f);
        LocalMail.OpenAll(Vector3.Zero);
        ValleyPost.Deliver(DateOnly.FromDateTime(new DateTime(2026, 12, day)).DayNumber, away, []);
        Assert.Equal(isThere, LocalMail.Letters.Exists(static letter => letter.desc.StartsWith("Merry midwinter!", StringComparison.Ordinal)));
        LocalMail.OpenAll(Vector3.Zero);
    }

    /// <summary>Letters wait until they are opened, so there can be more of them than the mailbox seems to hold.</summary>
    [Theory]
    [InlineData(30, "30/30")]
    [InlineData(31, "31")]
    public void MailboxNamesNoLimitOnceItIsExceeded(int letters, string shown)
    {
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(Vector3.Zero);
        // The numbers keep the letters apart: those with the same words can be joined into one,
        // and the count would fall short.
        for (var number = 1; number <= letters; number++)
            LocalMail.Post($"Letter {number}");
        var window = WQUIManager.Instance!.OpenCustomDialog<MailReceive>()!;
        game.Run(1f);
        Assert.Equal(shown, window.MailNum.Text);
        WQUIManager.CloseDialog(window.Owner, isCancel: false, immediately: true);
        LocalMail.OpenAll(Vector3.Zero);
    }

    /// <summary>Invitations are rewarded, so they must still be accepted by the time the player has many friends.</summary>
    [Fact]
    public void AFewNeighboursAcceptInvitationsEachDayHoweverManyFriendsThePlayerHas()
    {
        var (friends, added) = (FriendSystemServerManager.Instance!, Valley.Strangers.Take(Valley.Rules.Friends.Most).ToList());
        added.ForEach(one => friends.AddFriend(one.Id, initiative: true));
        Assert.True(friends.Friends.Count() <= FriendSystemManager.frienCountLimit, "There are more friends than the window says there can be");
        // Five separate calls, so the day's limit has to hold across calls and not just within one
        // list. The list is copied first because an invitation can change who is still a stranger.
        foreach (var one in Valley.Strangers.Take(5).ToList())
            ValleyPost.Invite([one.Id]);
        Assert.Equal(Valley.Rules.Friends.AskedADay, ValleyBook.Instance!.Promised("invited"));
        added.ForEach(one => friends.DeleteFriend(one.Id));
    }

    [Fact]
    public void TheBookCollectsTheRewardForAnInvitedNeighbourTheNextDay()
    {
        JourneySteps.For(game)["level"]("5");
        ValleyPost.Invite([Valley.Strangers.First().Id]);
        game.Skip(WQTime.DAY);
        // The pattern is also false while the book has no such line, so the wait covers both its
        // arrival and its being ready.
        game.WaitFor(static () => BookNow.LineOf("invite_0") is { IsReady: true }, "The book doesn't know who came");
        BookNow.Collect("invite_0", HUD.Instance!.Owner);
        Assert.Null(BookNow.LineOf("invite_0"));
    }

    [Fact]
    public void ANeighbourWhoWasHelpedSendsOneThankYouLetterTheNextDay()
    {
        JourneySteps.For(game)["level"]("5");
        game.Run(1f);
        // The same promise twice, as if the neighbour had been helped two times in a day. It may
        // lead to one letter only.
        ValleyBook.Instance!.Promise("thanks-help", 1002);
        ValleyBook.Instance.Promise("thanks-help", 1002);
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(Vector3.Zero);
        game.Run(1f);
        // Nothing may come on the day of the help itself; the thanks belong to the next day's
        // post.
        Assert.Equal(0, LocalMail.Count);
        game.Skip(WQTime.DAY);
        game.Run(1f);
        var thanks = Assert.Single(
            LocalMail.Letters,
            static letter => letter.Text.EndsWith("\nSuki", StringComparison.Ordinal) && letter.Rewards is [{ key: "coin" }]);
        Assert.True(thanks.Rewards[0].amount > 1);
    }

    [Fact]
    public void ManyThankYouLettersDoNotDisplaceThoseWithAPresent()
    {
        JourneySteps.For(game)["level"]("5");
        game.Run(1f);
        LocalMail.OpenAll(Vector3.Zero);
        var neighbours = Valley.People.Select(static one => one.Id).ToList();
        // Ten neighbours give thanks without a present and an eleventh with coins. The promise
        // with coins stands last, where a limit that simply cut off the list would drop it.
        ValleyPost.Deliver(Clock.Today, 0, [.. neighbours[..10].Select(static id => $"thanks-like|{id}"), $"thanks-help|{neighbours[10]}"]);
        var presents = LocalMail.Letters.SelectMany(static letter => letter.Rewards).Select(static reward => reward.key).ToList();
        Assert.Contains("speedseed", presents);
        Assert.Contains("coin", presents);
        // At least one of the ten plain letters arrives, but no more than the rules allow.
        Assert.InRange(LocalMail.Letters.Count(static letter => letter.Rewards.Count == 0), 1, Valley.Rules.Away.LettersAtMost);
        LocalMail.OpenAll(Vector3.Zero);
    }

    /// <summary>A letter holds at most two kinds of gifts: a third kind with the same words becomes another letter.</summary>
    [Fact]
    public void UnopenedLettersLoseNoneOfTheirGifts()
    {
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(Vector3.Zero);
        // Carrots come twice, the second time after a third kind has already needed another
        // letter. Their 3 + 3 must still add up to 6.
        string[] goods = ["Wheat_01", "Carrot_01", "Corn_01", "Carrot_01"];
        foreach (var good in goods)
            LocalMail.Post("It grew faster than I can cook.", new Currency.Item { key = good, amount = 3 });
        var rewards = LocalMail.Letters.SelectMany(static letter => letter.Rewards).GroupBy(static reward => reward.key);
        // Sums over all letters and sorts, so it doesn't matter which letter holds which gift.
        Assert.Equal(
            ["Carrot_01 6", "Corn_01 3", "Wheat_01 3"],
            rewards.Select(static same => $"{same.Key} {same.Sum(static reward => reward.amount)}").Order());
        LocalMail.OpenAll(Vector3.Zero);
    }
}
