/*
 * Plays through the companions' window in a running game: unlocking, levelling up, feeding, paid
 * upgrades, and the numbers it promises. Most window tests call Open, which shows companion 0, and
 * switch with init if they need another. They then press buttons by calling the dialog's methods
 * or by tapping, and let game time pass before they look. Other tests skip the window and compare
 * tables, saved values and formulas directly. Expected sums depend on the coins, food, levels and
 * locks that a test sets first.
 */
using System.Numerics;

namespace Shopvane.HeroesTests;

public sealed class CompanionTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ACompanionCanBeUnlockedLevelledUpAndFed()
    {
        var (bruno, purse) = (PetManager.GetPetById(0)!, InventoryHelper.Currency!);
        // Adding the difference brings the purse to exactly 6000, whatever it held before.
        purse.Add("coin", 6000 - purse.GetCount("coin"), "");
        purse.Add("Corn_01", 1, "");
        var dialog = Open();
        // This companion must be won before it can be raised.
        dialog.levelup();
        // The price is most of the player's coins, so the game asks first.
        game.Tap("GenericDialog(Clone)/First");
        // Unlocking took 5000 of the 6000 coins.
        Assert.Equal((false, 1000), (bruno.IsLock, purse.GetCount("coin")));
        // The same button now buys a level, since the companion is unlocked: 300 of the 1000 coins
        // go, and level 1 becomes 2.
        dialog.levelup();
        Assert.Equal((2, 700), (bruno.Level, purse.GetCount("coin")));
        Assert.True(JueseDataManager.instance!.GrooveCoinList.Count >= 3);

        var mood = JueseDataManager.emotionValueKVH;
        dialog.foods[0].OnFeed();
        // One dish lifts the mood by 5, and it was the only one in the purse.
        Assert.Equal((mood + 5, 0), (JueseDataManager.emotionValueKVH, purse.GetCount("Corn_01")));
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    [Fact]
    public void AQuickTapAlsoCollectsACoin()
    {
        PetManager.GetPetById(0)!.IsLock = false;
        InventoryHelper.Currency!.Add("coin", 6000, "");
        var dialog = Open();
        dialog.levelup();
        // The coins that fall at a level-up need time to come to rest before one can be aimed at.
        game.Run(3f);
        var coin = dialog.groovePanel.GetAllInChildren<GrooveCoin>()[0];
        // The tap needs screen coordinates, so the coin's position goes through the camera that
        // draws its layer.
        var at = Camera.Showing(coin.Owner.Layer)!.WorldToScreen(coin.Owner.Position);
        InputQueue.Add(new InputEvent(InputKind.PointerDown, new Vector2(at.X, at.Y)));
        // Press and release are queued together, with no game time between them, which is the
        // shortest tap there can be.
        InputQueue.Add(new InputEvent(InputKind.PointerUp, new Vector2(at.X, at.Y)));
        game.Run(0.1f);
        Assert.DoesNotContain(coin.data, JueseDataManager.instance!.GrooveCoinList);
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    [Fact]
    public void FeedingInAHurryEndsWithTheLastDishAndPaysNoGems()
    {
        var purse = InventoryHelper.Currency!;
        PetManager.GetPetById(0)!.IsLock = false;
        purse.Add("key", 100, "");
        // Two dishes against five quick taps: the first two feed, and the other three find the
        // bowl empty.
        purse.Add("Corn_01", 2 - purse.GetCount("Corn_01"), "");
        Prefs.SetInt("emotionValueKVH", 50);
        var dialog = Open();
        game.Run(1f);
        var gems = purse.GetCount("key");
        game.Tap(dialog.foods[0].Owner.Path);
        // The later taps go to this same spot, even if the button under it has changed its meaning
        // from feeding to buying.
        var place = Pointer.UiPosition;
        for (var i = 0; i < 4; i++)
            ClickAgain(0.1f);
        // The mood rose from 50 by two dishes of 5 each, and the three taps too many cost nothing.
        Assert.Equal((0, gems, 60), (purse.GetCount("Corn_01"), purse.GetCount("key"), JueseDataManager.emotionValueKVH));
        // A player who has read the price can still pay it.
        ClickAgain(1f);
        Assert.Equal((gems - 1, 65), (purse.GetCount("key"), JueseDataManager.emotionValueKVH));
        dialog.OnCloseButtonClick();
        game.Run(1f);

        // Waits before it taps, so the argument is the pause since the previous tap.
        void ClickAgain(float seconds)
        {
            game.Run(seconds);
            game.TapAt(place.X, place.Y);
        }
    }

    [Fact]
    public void APaidUpgradeGoesToTheCompanionItWasOrderedFor()
    {
        var clover = PetManager.GetPetById(5)!;
        // Five levels below the highest one, so that an upgrade by ten has to be cut short.
        clover.Level = 25;
        var dialog = Open();
        dialog.init(5);
        dialog.levelupSp();
        game.Run(1f);
        // Only five levels are left, so neither button nor bill may speak of ten.
        Assert.Equal("Up to level 30", dialog.tenLevelsLabel.Text);
        Assert.Equal("Up to level 30", SceneObject.FindFirst<PaymentDialog>()!.goodsLabel.Text);
        // The window turns to another companion while the bill is open. The payment must still
        // reach the one it was ordered for.
        dialog.init(0);
        game.Tap("Payment(Clone)/Pay");
        game.Run(1f);
        Assert.Equal(MoneyTreeManager.MaxLevel, clover.Level);
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    /// <summary>A level costs 300 in play money, and a few gems cost 60.</summary>
    [Theory]
    [InlineData(10, "OutOfCurrency(Clone)")]
    [InlineData(11, "OutOfCoins(Clone)")]
    [InlineData(29, "GenericDialog(Clone)")]
    public void ALevelIsOnlyOfferedForMoneyWhereWhatIsMissingCostsMore(int next, string window)
    {
        var (bruno, purse) = (PetManager.GetPetById(0)!, InventoryHelper.Currency!);
        (bruno.IsLock, bruno.Level) = (false, next - 1);
        // With neither coins nor gems the level can't be bought, so the button has to open one of
        // the windows that help out.
        purse.Remove("coin", purse.GetCount("coin"), "");
        purse.Remove("key", purse.GetCount("key"), "");
        Open().levelup();
        game.Run(1f);
        Assert.NotNull(game.Find(window));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    /// <summary>All thirty levels of Clover cost fewer coins than the smallest pack in the shop holds.</summary>
    [Theory]
    [InlineData(5, 10, false)]
    [InlineData(0, 1, false)]
    [InlineData(0, 18, true)]
    public void TenLevelsAreOnlyOfferedForMoneyWhereTheyCostMoreOneByOne(int id, int level, bool isOffered)
    {
        var companion = PetManager.GetPetById(id)!;
        (companion.IsLock, companion.Level) = (false, level);
        var dialog = Open();
        dialog.init(id);
        // The button for a single level is there in all cases; just the one for ten levels depends
        // on the price.
        Assert.Equal((true, isOffered), (dialog.levelupBtn.Active, dialog.levelupSpBtn.Active));
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    [Fact]
    public void CompanionsSaveAsMuchTimeAsTheirWindowSays()
    {
        foreach (var companion in (JueseEnum[])[JueseEnum.KVH1, JueseEnum.toboDa1, JueseEnum.toboEr1])
            for (var level = 1; level <= MoneyTreeManager.MaxLevel; level++)
            {
                var saved = JueseDataManager.instance!.getJueseData(companion, level).reduce;
                var said = MoneyTreeManager.Instance!.GetMate((int)companion, level)!.percentMax;
                // The window counts in tenths of a percent: 25 means 2.5% and needs a saving of
                // 0.025. Rounding keeps a tiny float error from failing the test.
                Assert.True(MathF.Round(saved * 1000f) >= said, $"{companion} saves {saved}, and not {said / 10f}%, at level {level}");
            }
    }

    /// <summary>Goods are doubled in whole percents, so that a smaller step would be paid for and bring nothing.</summary>
    [Fact]
    public void EachLevelOfACompanionBringsAtLeastOnePercentMore()
    {
        foreach (var companion in PetManager.allPetList.Keys)
            for (var level = 2; level <= MoneyTreeManager.MaxLevel; level++)
                Assert.True(PercentAt(companion, level) > PercentAt(companion, level - 1), $"Companion {companion} is no better at level {level}");

        // Whole division drops the tenths, as doubling does. A step from 25 to 29 stays at 2 and
        // fails, while one from 29 to 31 passes.
        static int PercentAt(int companion, int level) => MoneyTreeManager.Instance!.GetMate(companion, level)!.percentMax / 10;
    }

    [Fact]
    public void ACompanionDoublesGoodsAsOftenAsItsWindowSays()
    {
        // At 22% the share of so many jobs strays by about 0.09 points (one standard deviation),
        // so the half point allowed on either side is more than five times that, and chance hardly
        // ever fails the test.
        const int jobs = 200_000;
        var pearl = PetManager.GetPetById((int)JueseEnum.KVH2)!;
        pearl.Level = 21;
        var dialog = Open();
        dialog.init(pearl.id);
        Assert.Equal("+22%", dialog.accelerateUp.Text);
        var doubled = Enumerable.Range(0, jobs).Count(static _ => HelperBonus.IsDoubled(HelperBonus.DoubleCrafting));
        Assert.InRange(100f * doubled / jobs, 21.5f, 22.5f);
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    [Fact]
    public void ACompanionsHelpIsSaidBeforeThePurchase()
    {
        var melody = PetManager.GetPetById((int)JueseEnum.toboDa3)!;
        var dialog = Open();
        dialog.init(melody.id);
        // She is still locked here, and the label must name her bonus all the same.
        Assert.True(melody.IsLock);
        Assert.Equal("+2%", dialog.accelerateUp.Text);
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    [Fact]
    public void TheShownCompanionsCardIsScrolledIntoView()
    {
        var dialog = Open();
        dialog.OnLeft();
        game.Run(1f);
        var row = dialog.list.Owner.GetInParents<DraggablePanel>()!;
        // The card's position is converted into the row's own space, because the visible range of
        // the panel is given there.
        Assert.InRange(row.Owner.ToLocal(dialog.Card.Position).X, row.Get<Panel>()!.clip.X, row.Get<Panel>()!.clip.MaxX);
        dialog.OnCloseButtonClick();
        game.Run(1f);
    }

    [Fact]
    public void AHungryBuilderShowsABubbleUntilHeIsFed()
    {
        LocalServices.JourneySteps.All["level"]("9");
        game.GoToTheFarm();
        var tips = SceneObject.FindAll<CreateJueseTips>().First(static one => one.jueseType == JueseEnum.toboEr1 && one.Owner.ActiveInHierarchy);
        // Counts anew at each call, and takes only bubbles that follow this builder, since others
        // may have their own.
        int Bubbles() => SceneObject.FindAll<WQGuitarPick>().Count(pick => pick.Get<WQUIFollowTarget>()?.Target == tips.Owner);
        game.Run(2f);
        Assert.Equal(0, Bubbles());
        // Low enough to make him hungry, yet the lock alone must keep the bubble away.
        Prefs.SetInt("emotionValueTobor", 30);
        // A companion who hasn't been welcomed yet can't be fed.
        game.Run(2f);
        Assert.Equal(0, Bubbles());
        PetManager.GetPetById((int)JueseEnum.toboEr1)!.IsLock = false;
        game.WaitFor(() => Bubbles() == 1, "He keeps it to himself");
        JueseDataManager.Cheer(JueseEnum.toboEr1, 50);
        game.WaitFor(() => Bubbles() == 0, "He still wants it");
    }

    [Fact]
    public void CoinsDropAtMostTenTimesADay()
    {
        // Without a stored date the day's count starts afresh, so of twelve tries the last two
        // fail.
        Prefs.DeleteKey("JueseFallCoinDate");
        Assert.Equal(10, Enumerable.Range(0, 12).Count(static _ => JueseDataManager.FallCoin()));
        // A date that can't be read counts as a new day and gives all ten coins back, instead of
        // throwing.
        Prefs.SetString("JueseFallCoinDate", "who knows");
        Assert.Equal(10, JueseDataManager.GetFallCoinSurplusCount());
    }

    [Theory]
    [InlineData(0f, 0f, 10f, 4f)]
    [InlineData(10f, 5f, 0f, 5f)]
    public void CoinsFlyInAnArcFromStartToEnd(float x0, float y0, float x1, float y1)
    {
        var (start, end) = (new Vector2(x0, y0), new Vector2(x1, y1));
        Assert.Equal(y0, GrooveCoin.ArcHeight(start, end, 8f, x0), 3);
        Assert.Equal(y1, GrooveCoin.ArcHeight(start, end, 8f, x1), 3);
        // The top of the arc is 8, but it may lie between two of the whole steps that are sampled,
        // so 7.5 is enough. The second case flies from right to left over the same range.
        Assert.InRange(Enumerable.Range(0, 11).Max(x => GrooveCoin.ArcHeight(start, end, 8f, x)), 7.5f, 8.001f);
    }

    /// <summary>The first character is the best. Of the others, the one that was won last counts.</summary>
    [Fact]
    public void TheBestUnlockedCharacterOfAKindIsChosen()
    {
        Role[] team = [.. JueseDataManager.GetRoleList().Where(static role => role.type == (int)JueseEnum.toboDa1)];
        Assert.Equal([false, true, true], team.Select(static role => role.IsLock));
        Assert.Equal(team[0], JueseDataManager.GetBestUnlockRole(JueseEnum.toboDa1));
        // The last of the three is won first, so that the order of winning differs from the order
        // in the list.
        team[2].IsLock = false;
        Assert.Equal(team[2], JueseDataManager.GetBestUnlockRole(JueseEnum.toboDa1));
        team[1].IsLock = false;
        Assert.Equal(team[1], JueseDataManager.GetBestUnlockRole(JueseEnum.toboDa1));
        // Sorting is a different matter from choosing: the role chosen just now stands in the
        // middle here.
        Assert.Equal([team[2], team[1], team[0]], team.Order());

        // A level above the highest is cut to 30 before it is stored, and the price can still be
        // asked for at that level.
        team[0].Level = 45;
        Assert.Equal((30, 30), (Prefs.GetInt("levelToboda"), team[0].Level));
        Assert.Equal(("key", 1300), team[0].GetSuperLevelCostByLevel());
    }

    /// <summary>
    /// The companion to show is handed over in a static field, so it must be set before the dialog
    /// opens. The pause lets the opening finish, so that taps find the buttons in place.
    /// </summary>
    private JueseUpDialog Open()
    {
        JueseUpDialog.jueseDialog = JueseEnum.KVH1;
        var dialog = WQUIManager.Instance!.OpenCustomDialog<JueseUpDialog>()!;
        game.Run(1.5f);
        return dialog;
    }
}
