/*
 * Checks the daily prize wheel in a running game: how often each prize is drawn, when a prize is
 * credited, how a won pack can be bought, and what a new day does to a question about a paid spin.
 * The tests share one StartedGame, and with it the purse, the clock and the random numbers, so
 * amounts are compared with values that a test has just read or set. A spin starts with Released
 * on the wheel of an open dialog; game time then has to pass before its outcome shows.
 */
namespace Shopvane.LotteryTests;

public sealed class LuckyWheelTests(StartedGame game) : IClassFixture<StartedGame>
{
    private const int Spins = 100_000;

    [Fact]
    public void PrizesAreDrawnAtTheirDisplayedRates()
    {
        Assert.NotNull(game);
        Rng.Seed(3);
        var prizes = SocialDailyBonusManager_New.Rewards;
        Assert.Equal((12, 100), (prizes.Count, prizes.Sum(static prize => prize.rate)));
        // The rates add up to 100, so a rate of 25 means an expected share of 0.25. With 100,000
        // draws the standard deviation is at most about 0.0016, well within the tolerance of
        // 0.006. A prize that is never drawn counts as 0.
        var drawn = Enumerable.Range(0, Spins)
            .Select(_ => SocialDailyBonusManager_New.Choose(prizes, static all => Rng.Range(0, all)))
            .CountBy(static prize => prize)
            .ToDictionary();
        Assert.All(prizes, prize => Assert.Equal(prize.rate / 100.0, (double)drawn.GetValueOrDefault(prize) / Spins, 0.006));
    }

    /// <summary>The window is closed while the wheel turns: the prize is in the purse, once, and the turn is used up.</summary>
    [Fact]
    public void ClosingTheWheelWhileItSpinsKeepsThePrizeAndUsesUpTheSpin()
    {
        var manager = SocialDailyBonusManager_New.Instance!;
        var left = manager.SpinsLeft;
        var dialog = WQUIManager.Instance!.OpenCustomDialog<SocialDailyBonusDialog>()!;
        game.Play.Run(0.5f);
        var before = Held();
        dialog.Wheel.Released!();
        Assert.Equal(left - 1, manager.SpinsLeft);
        var promised = Held();
        // Except leaves the pairs of item and count that are new since the spin began, so exactly
        // one item may have changed.
        Assert.Single(promised.Except(before));
        game.Play.Run(0.5f);
        WQUIManager.CloseDialog(dialog.Owner, immediately: true);
        game.Play.Run(0.5f);
        Assert.Equal(promised, Held());
        Assert.All(SocialDailyBonusManager_New.Rewards, static prize => Assert.Equal(0, InventoryHelper.Doobers!.GetCount(prize.itemId)));

        static List<(string, int)> Held() =>
            [.. SocialDailyBonusManager_New.Rewards.Select(static prize => (prize.itemId, OneSave.Held(prize.itemId))).Distinct()];
    }

    [Fact]
    public void APackThatTheWheelStopsAtCanBeBoughtOnceMoreThatDay()
    {
        var wheel = WQUIManager.Instance!.OpenCustomDialog<SocialDailyBonusDialog>()!;
        game.Play.Run(0.5f);
        // Looks for a seed whose first draw gives a pack rather than a thing. The search uses up
        // random numbers, so the seed is set again before the real spin.
        var seed = Enumerable.Range(0, Spins).First(static seed =>
        {
            Rng.Seed(seed);
            return !SocialDailyBonusManager_New.Choose(SocialDailyBonusManager_New.Rewards, static all => Rng.Range(0, all)).IsThing;
        });
        Rng.Seed(seed);
        wheel.Wheel.Released!();
        game.Play.WaitFor(() => wheel.PrizeWinContainer.Active, "The wheel doesn't stop", 60f);
        Assert.Equal(("Party pack for sale", "Click to go on"), (wheel.prizeName.Text, wheel.prizeHint.Text));
        game.Play.Run(1f);
        game.Play.Tap("SocialDailyBonus(Clone)/Won");
        var gems = InventoryHelper.CountOf("key");
        // Two purchases must work, adding 20 and then 40 gems to the starting number; the third
        // tap gets only a message.
        for (var bought = 1; bought <= 2; bought++)
        {
            game.Play.Tap("SocialDailyBonus(Clone)/Packs/2/Price");
            game.Play.Tap("GiftPackage(Clone)/Buy");
            game.Play.Tap("Payment(Clone)/Pay");
            game.Play.Run(2f);
            Assert.Equal(gems + 20 * bought, InventoryHelper.CountOf("key"));
        }
        game.Play.Tap("SocialDailyBonus(Clone)/Packs/2/Price");
        game.Play.Run(1f);
        Assert.Null(game.Play.Find("GiftPackage(Clone)"));
        Assert.Equal("You have today's already.", game.Play.Text("InfoToaster(Clone)/Line"));
        WQUIManager.CloseDialog(wheel.Owner, immediately: true);
    }

    [Fact]
    public void ConfirmingAPaidSpinAfterMidnightUsesAFreeSpinInstead()
    {
        var manager = SocialDailyBonusManager_New.Instance!;
        // Uses up the free spins, so that Released asks a question instead of turning the wheel.
        while (manager.SpinsLeft > 0)
            _ = manager.ChoosePrize();
        HUD.SetCurrency("key", 500);
        var dialog = WQUIManager.Instance!.OpenCustomDialog<SocialDailyBonusDialog>()!;
        game.Play.Run(0.5f);
        dialog.Wheel.Released!();
        game.Play.Skip(24 * 3600);
        game.Play.Run(0.5f);
        Assert.All(dialog.spins, static spin => Assert.Equal(1f, spin.Get<Sprite>()!.Alpha));
        game.Play.Tap("GenericDialog(Clone)/First");
        Assert.True(dialog.Wheel.Spinning);
        // The answer is given on the next day: the 500 gems are untouched and one of the new free
        // spins is gone.
        Assert.Equal((500, SocialDailyBonusManager_New.TOTALROUND - 1), (InventoryHelper.CountOf("key"), manager.SpinsLeft));
        WQUIManager.CloseDialog(dialog.Owner, immediately: true);
    }
}
