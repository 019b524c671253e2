/*
 * Checks how the wholesaler's crates are sized, how a card deck deals, and one long story of his
 * visits. The first two tests call the logic directly with their own numbers, without going to the
 * farm. The story runs in a fixed order, since every stage builds on the last: welcome, one crate
 * sent, the rest paid with gems, a restart, thanks, absence, two refusals, and a visit that ends
 * while his window is open. Amounts are noted just before a step and compared after it.
 */
using Shopvane.LocalServices;

namespace Shopvane.MerchantsTests;

/// <summary>The wholesaler's visits.</summary>
public sealed class WholesalerTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// Written with a capital S, unlike the scene object "Wholesaler_01" that the test taps, so the
    /// two can't be swapped.
    /// </summary>
    private const string Id = "WholeSaler_01";

    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Fetched anew at each use, because the offers are replaced when a visit ends and the same
    /// expression must then show the new wishes.
    /// </summary>
    private static List<ProtoMerchantOffer> Crates => MerchantManager.Instance!.GetDragonOffers(Id)!;

    /// <summary>
    /// More difficulty first means more crates, then fuller ones: from 7 to 10 the number stays at
    /// 4 while the amount goes from 2 to 3. Difficulty 0 gives no crates at all.
    /// </summary>
    [Theory]
    [InlineData(4, 3, 1)]
    [InlineData(5, 3, 1)]
    [InlineData(7, 4, 2)]
    [InlineData(8, 4, 2)]
    [InlineData(10, 4, 3)]
    [InlineData(0, 0, 0)]
    public void CratesGrowWithTheDifficulty(int difficulty, int crates, int amount) =>
        Assert.Equal((crates, amount), MerchantManager.SizeCrates(1800, 600, difficulty, 4));

    [Fact]
    public void ADeckIsDealtCompletelyAndARestartDoesNotReshuffleIt()
    {
        // Chances of 9 and 1 in a deck of 10 mean nine "often" and one "rare" in every ten cards,
        // not just on average.
        var record = new ProtoDeckOfCards
        {
            deckSize = 10, cards = [new ProtoRandomCard { item = "often", chance = 9f }, new ProtoRandomCard { item = "rare", chance = 1f }],
        };
        var deck = new CardDeck(record);
        for (var cycle = 0; cycle < 5; cycle++)
        {
            var dealt = new List<string>();
            for (var i = 0; i < 10; i++)
            {
                // A second deck is rebuilt from seed, size and use count before each of the 50
                // cards, so a restart is tried at every position, including the borders between
                // decks. Both must then deal the card that was peeked, which also shows that
                // peeking doesn't use it up.
                var restored = new CardDeck(record);
                restored.Restore(deck.RandomSeed, deck.DeckSize, deck.UseCount);
                var shown = deck.PeekNextCard();
                Assert.Equal((shown, shown), (restored.GetNextCard(), deck.GetNextCard()));
                dealt.Add(shown);
            }
            Assert.Single(dealt, static card => card == "rare");
        }
    }

    [Fact]
    public void AWholesalersVisitPaysItsStampOnceEvenAfterARestart()
    {
        JourneySteps.All["level"]("15");
        // To somebody rich, the book doesn't say what waits there. The words would lie over him.
        HUD.SetCurrency("coin", 1_000_000_000);
        game.GoToTheFarm();
        // He waits until the player asks who he is.
        SceneObject.FindFirst<DragonMerchantBehavior>()!.OnTouch(new WQTapEvent(null));
        game.WaitFor("WholesalerInfo(Clone)/OK");
        game.Run(1f);
        game.Tap("WholesalerInfo(Clone)/OK");
        game.WaitFor("Wholesaler(Clone)");
        game.Run(3f);
        Assert.Equal((1, 1, 1), (Count("Stamp_Common_01"), Count("Stamp_Uncommon_01"), Count("Stamp_Rare_01")));

        // He wants three different goods.
        var goods = Crates.Select(static crate => crate.itemId).Distinct().ToList();
        Assert.Equal(3, goods.Count);
        JourneySteps.All["have"]($"{goods[0]} {Crates[0].amount}");
        // Worked out before sending, as the crate's price is added only after a delay and the test
        // waits for exactly this sum.
        var coins = Count("coin") + Crates[0].coinPrice;
        game.Run(0.5f);
        game.Tap("Crates/Send");
        game.WaitFor(() => Count("coin") == coins, "the coins never came");
        Assert.Equal(("complete", 0), (Crates[0].state, Count(goods[0])));

        // Pays for the other crates with gems. The game closes before he can say thanks.
        JourneySteps.All["have"]("key 100");
        game.Tap("Wholesaler(Clone)/Fill");
        game.Run(1f);
        // If that costs a lot, the game asks first.
        if (game.Find("BuyoutNotice(Clone)/Buy") != null)
            game.Tap("BuyoutNotice(Clone)/Buy");
        // From 100 gems, this allows a price of 1 to 40 for the remaining crates.
        Assert.InRange(Count("key"), 60, 99);
        var gems = Count("key");
        // The stamp has to be read before the reward is taken, to know which count should rise by
        // one.
        var stamp = MerchantManager.PeekStampReward();
        // The crates are already complete, so after these seven hours they must still be there and
        // the thanks still due. The gem count noted above must not change again.
        game.SaveAndRestart(secondsLater: 7 * WQTime.HOUR);
        game.GoToTheFarm();
        Assert.All(Crates, static crate => Assert.Equal("complete", crate.state));
        var stamps = Count(stamp);
        game.Tap("Wholesaler_01");
        game.Tap("WholesalerThanks(Clone)/Take");
        game.Run(4f);
        Assert.Equal((stamps + 1, gems), (Count(stamp), Count("key")));
        Assert.Equal((1, 1f), (InventoryHelper.GetFlag("totalDragonMerchantOrders"), TuningManager.Instance!.GetTuningValue("ConsecutiveWin")));

        // He is away now, has new wishes, and comes back by himself.
        Assert.DoesNotContain(Crates, crate => crate.state == "complete" || goods.Contains(crate.itemId));
        Assert.Equal(false, DragonMerchantBehavior.IsDragonMerchantOpen());
        game.Tap("Wholesaler_01");
        game.Tap("WholesalerAway(Clone)/Close");
        // One second more than the two hours he stays away.
        game.Skip(2 * WQTime.HOUR + 1);
        game.Run(0.1f);
        Assert.Equal(true, DragonMerchantBehavior.IsDragonMerchantOpen());

        // Sending him away several times in a row counts as a single failure.
        var tuning = TuningManager.Instance;
        // Each round clears the screen, sends him off and waits until he is back, so the second
        // refusal belongs to a new visit. The loss counter must still read 1 and the stamps must
        // not grow.
        for (var visit = 0; visit < 2; visit++)
        {
            game.Run(3f);
            new Shopkeeper(game).CloseDialogs();
            game.Tap("Wholesaler_01");
            game.Tap("Wholesaler(Clone)/Skip");
            game.Run(1f);
            game.Skip(2 * WQTime.HOUR + 1);
            game.Run(0.1f);
        }
        Assert.Equal(1f, tuning.GetTuningValue("ConsecutiveLoss"));
        Assert.Equal(stamps + 1, Count(stamp));

        // He says so if he drives on while the player looks at his crates.
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
        game.Tap("Wholesaler_01");
        game.WaitFor("Wholesaler(Clone)");
        // Skips past the end of his visit while his window is still open, which must bring up the
        // notice.
        game.Skip(6 * WQTime.HOUR + 1);
        game.WaitFor("GenericDialog(Clone)");
    }

    private static int Count(string item) => InventoryHelper.CountOf(item);
}
