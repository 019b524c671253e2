/*
 * Tests the capsule machine from the draw to the purse. LuckyMachine draws by weight and states
 * the odds, LuckDrawDataManager adds the memory of one-time prizes, and the dialogs take payment,
 * open the capsules and step through the prizes. Some tests draw directly and hand the prizes to a
 * dialog, others press the machine's own buttons. They share one running game, so they close their
 * dialogs and take back their event handler before they end.
 */
using System.Numerics;
using PlayerSuitClothHelper;
using Shopvane.LocalServices;

namespace Shopvane.LotteryTests;

/// <summary>The odds that players see are the real ones.</summary>
public sealed class LuckyMachineTests(StartedGame game) : IClassFixture<StartedGame>
{
    /// <summary>
    /// With this many draws a share strays by about 0.0016 at most (one standard deviation), so the
    /// tolerance of 0.01 leaves ample room.
    /// </summary>
    private const int Draws = 100_000;

    private static readonly LuckDrawClassification[] Classes = Enum.GetValues<LuckDrawClassification>();

    [Theory]
    [InlineData(LuckDrawVariant.Common)]
    [InlineData(LuckDrawVariant.Summer)]
    [InlineData(LuckDrawVariant.ValentineDay)]
    public void DrawnPrizesMatchTheOddsShownToPlayers(LuckDrawVariant variant)
    {
        Assert.NotNull(game);
        // A fixed seed gives the same draws in each run, so the comparison can't fail by chance
        // now and then.
        Rng.Seed(7);
        var machine = LuckyMachine.Of(variant);
        // A prize that never came up has no entry here, which is why the counts below fall back to
        // 0.
        var drawn = Enumerable.Range(0, Draws).Select(_ => machine.Draw(isTen: false, Random).Single()).CountBy(prize => prize).ToDictionary();
        foreach (var rarity in Classes)
        {
            var ofClass = machine.Prizes.Where(prize => prize.classification == rarity).ToList();
            var chance = machine.ChanceOfOne(rarity);
            Assert.Equal(chance, (double)ofClass.Sum(prize => drawn.GetValueOrDefault(prize)) / Draws, 0.01);
            // Within a class the chance is split by weight: at 0.2 for the class, weights of 1 and
            // 3 would give 0.05 and 0.15.
            var weights = ofClass.Sum(static one => one.weight);
            Assert.All(ofClass, prize => Assert.Equal(chance * prize.weight / weights, (double)drawn.GetValueOrDefault(prize) / Draws, 0.01));
        }

        // Kept as a list, since each pass over the lazy sequence would draw anew and the checks
        // would see different tens.
        var tens = Enumerable.Range(0, Draws / 10).Select(_ => machine.Draw(isTen: true, Random)).ToList();
        Assert.All(tens, static ten => Assert.Equal((10, 10), (ten.Count, ten.Distinct().Count())));
        // Each ten holds at least one of these, which single draws don't promise, so its average
        // is compared with AverageOfTen and not with ten times the single chance.
        Assert.All(tens, static ten => Assert.InRange(ten.Count(static prize => prize.classification == LuckDrawClassification.SuperRare), 1, 3));
        foreach (var rarity in Classes)
            Assert.Equal(machine.AverageOfTen(rarity), tens.Average(ten => ten.Count(prize => prize.classification == rarity)), 0.05);
    }

    [Fact]
    public void OneTimePrizesAreNotDrawnAgainEvenAfterARestart()
    {
        Assert.NotNull(game);
        var manager = LuckDrawDataManager.instance!;
        // Ends because a one-time prize leaves the machine's list once it is drawn. The machine is
        // asked for again each round to see the shorter list.
        while (LuckyMachine.Of(LuckDrawVariant.Common).Prizes.Any(static prize => prize.category is CommodityCategory.Goods or CommodityCategory.Cloth))
            manager.Draw(LuckDrawVariant.Common, isTen: true);
        Assert.Equal(1, InventoryHelper.CountOf("20001"));
        Assert.Contains(PlayerSuitClothConfManager.GetConfByType(PlyerClothConfEnum.Body, Gender.Man), static piece => piece.prize == "20001");
        // Goes through text and back, so the second manager gets the values in the form in which a
        // saved game returns them.
        var saved = Json.ReadMap(Json.Write(manager.GetBlobDataToSave()!))!;
        var later = new SceneObject("Later").Add<LuckDrawDataManager>();
        later.RestoreFromBlobData(saved);
        Assert.True(later.IsExcluded(MarketConfManager.instance!.GetLuckDrawConf(LuckDrawClassification.Rare, CommodityCategory.Cloth, 20001)!));
        // Ten prizes must still come out when all one-time prizes are gone.
        Assert.Equal(10, manager.Draw(LuckDrawVariant.Common, isTen: true).Count);
    }

    /// <summary>
    /// Twelve tickets cover the ten draws. Nine don't, and then the whole price is paid in gems,
    /// with no tickets taken for a part of it.
    /// </summary>
    [Theory]
    [InlineData(12, "RaffleTicket", 10)]
    [InlineData(9, "key", 108)]
    public void TenDrawsCostTenTicketsOrElseGems(int tickets, string currency, int price)
    {
        JourneySteps.All["have"]($"RaffleTicket {tickets}");
        JourneySteps.All["have"]("key 500");
        var paid = new List<(string, int)>();
        // Listens only after the purse has been filled, so just the payment is noted.
        WQEngineNotifications.InventoryCurrencyChangedEvent += Note;
        var machine = WQUIManager.Instance!.OpenDialogByName("TotalLuckDraw")!;
        game.Play.Run(0.5f);
        machine.GetAllInChildren<LuckDrawDialog>()[0].TenPump();
        game.Play.Run(0.5f);
        // The question doesn't have to appear for both ways to pay, so it is answered only if it
        // is there.
        if (game.Play.Find("GenericDialog(Clone)/First") != null)
            game.Play.Tap("GenericDialog(Clone)/First");
        game.Play.Run(2f);
        // The event is static: a handler left on it would go on noting what other tests spend.
        WQEngineNotifications.InventoryCurrencyChangedEvent -= Note;
        Assert.Equal([(currency, price)], paid);
        game.Play.Tap("LuckDrawBook(Clone)");
        game.Play.WaitFor("LuckDrawResult(Clone)");
        JourneySteps.For(game.Play)["close-dialogs"]("");

        void Note(string reason, string item, int amount)
        {
            // Prizes arrive through the same event with positive amounts and are left out; costs
            // are noted without their sign.
            if (amount < 0)
                paid.Add((item, -amount));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATapOrSpaceOpensTheCapsulesAndEscapeStepsThroughThePrizes(bool isSpace)
    {
        var prizes = LuckyMachine.Of(LuckDrawVariant.Common).Draw(isTen: true, Random);
        WQUIManager.Instance!.OpenCustomDialog<LuckDrawBookDialog>()!.Show([.. prizes], static () => { }, static () => ("key", 1));
        game.Play.Run(1f);
        game.Play.Tap("LuckDrawBook(Clone)");
        game.Play.Run(2f);
        // Escape before the capsules are opened must not lead on to the prizes.
        game.Play.Strike(Key.Escape);
        game.Play.Run(2f);
        Assert.Null(game.Play.Find("LuckDrawResult(Clone)"));
        if (isSpace)
            game.Play.Strike(Key.Space);
        else
            game.Play.Tap("LuckDrawBook(Clone)");
        game.Play.WaitFor("LuckDrawResult(Clone)");
        // One step more than there are prizes: with ten, the window must still be there before the
        // eleventh Escape and gone after it.
        for (var i = 0; i <= prizes.Count; i++)
        {
            Assert.NotNull(game.Play.Find("LuckDrawResult(Clone)"));
            game.Play.Strike(Key.Escape);
            game.Play.Run(1f);
        }
        Assert.Null(game.Play.Find("LuckDrawResult(Clone)"));
    }

    [Fact]
    public void ClicksInOnePlaceLeadThroughTenPrizesAndNeverPayForTenMore()
    {
        var draws = 0;
        var prizes = LuckyMachine.Of(LuckDrawVariant.Common).Draw(isTen: true, Random);
        WQUIManager.Instance!.OpenCustomDialog<LuckDrawResultDialog>()!.Show([.. prizes], () => draws++, static () => ("RaffleTicket", 10));
        game.Play.Run(1f);
        game.Play.Tap("LuckDrawResult(Clone)/OK");
        // The tap on OK has put the pointer there. From now on the clicks stay in one place beside
        // the word, as those of an impatient player would.
        var leftOfTheWord = Pointer.UiPosition - new Vector2(90f, 0f);
        for (var i = 0; i < prizes.Count; i++)
        {
            game.Play.Run(1f);
            game.Play.TapAt(leftOfTheWord.X, leftOfTheWord.Y);
        }
        game.Play.Run(1f);
        Assert.Null(game.Play.Find("LuckDrawResult(Clone)"));
        // The callback would run if one of the clicks had hit the button for another draw.
        Assert.Equal(0, draws);
    }

    /// <summary>The counters above the capsules would tell what is in them.</summary>
    [Fact]
    public void GemsReachThePurseWhenTheCapsulesAreOpen()
    {
        var (gems, won) = (InventoryHelper.CountOf("key"), 0);
        WQUIManager.Instance!.OpenDialogByName("TotalLuckDraw");
        List<LuckDrawCategoryConf> prizes = [];
        // Draws until a ten contains gems. The rounds before had none, so the last one alone
        // decides what the purse must gain.
        while (won == 0)
        {
            prizes = LuckDrawDataManager.instance!.Draw(LuckDrawVariant.Common, isTen: true);
            won = prizes.Where(static prize => prize.name == "key").Sum(static prize => prize.amount);
        }
        game.Play.Run(1f);
        // Drawn but not yet shown: the gems must not be in the purse at this point.
        Assert.Equal(gems, InventoryHelper.CountOf("key"));
        var result = WQUIManager.Instance.OpenCustomDialog<LuckDrawResultDialog>()!;
        result.Show(prizes, static () => { }, static () => ("RaffleTicket", 10));
        // Show pays them in at once, before another frame runs.
        Assert.Equal(gems + won, InventoryHelper.CountOf("key"));
        game.Play.Run(1f);
        game.Play.Tap("LuckDrawResult(Clone)/ShowAll");
        Assert.Equal((true, 10), (result.all.Active, result.grid.Owner.GetAllInChildren<LuckDrawRewardItem>().Count));
        JourneySteps.For(game.Play)["close-dialogs"]("");
    }

    /// <summary>
    /// The plant is tried just below and just at its level of 6, where the line changes from a
    /// condition to an instruction.
    /// </summary>
    [Theory]
    [InlineData(5, "Leafy Plant", "You can put it up from praise level 6.")]
    [InlineData(6, "Leafy Plant", "Put it up under Build, Decorate.")]
    [InlineData(6, "YJ_A", "They make your goods better from praise level 7.")]
    public void APrizeSaysWhenItIsOfUse(int praise, string name, string line)
    {
        JourneySteps.All["console"]($"praise {praise}");
        var prize = LuckyMachine.Of(LuckDrawVariant.Common).Prizes.First(prize => prize.name == name);
        WQUIManager.Instance!.OpenCustomDialog<LuckDrawResultDialog>()!.Show([prize], static () => { }, static () => ("key", 1));
        game.Play.Run(1f);
        Assert.Equal(line, game.Play.Text("LuckDrawResult(Clone)/One/Line"));
        game.Play.Strike(Key.Escape);
        game.Play.Run(1f);
    }

    [Fact]
    public void APlayerWhoLooksIntoTheShopWhileTheMachineShakesSeesThePrizeAfterwards()
    {
        HUD.SetCurrency("key", 40);
        var dialog = WQUIManager.Instance!.OpenDialogByName("TotalLuckDraw")!;
        game.Play.Run(1f);
        var machine = dialog.GetAllInChildren<LuckDrawDialog>()[0];
        machine.Single();
        game.Play.Run(0.1f);
        Assert.True(machine.IsDrawing);
        // Hides the machine in the middle of a draw for two seconds. The draw must neither get
        // lost nor leave the machine busy once it is shown again.
        dialog.Active = false;
        game.Play.Run(2f);
        dialog.Active = true;
        game.Play.WaitFor("LuckDrawBook(Clone)");
        Assert.False(machine.IsDrawing);
        game.Play.Run(2f);
        game.Play.Tap("LuckDrawBook(Clone)");
        game.Play.WaitFor("LuckDrawResult(Clone)");
        JourneySteps.For(game.Play)["close-dialogs"]("");
    }

    /// <summary>
    /// Handed to Draw as its source of chance, so that Rng.Seed governs these draws.
    /// </summary>
    private static int Random(int count) => Rng.Range(0, count);
}
