/*
 * Sends helpers to places on the farm and checks the team window, the costs, the finds, the
 * mastery of prized animals and what a restart keeps. The constructor starts a new game for each
 * test, enters the farm at level 14 and brings in Wren, Milo and Heidi. A test then calls Build to
 * put up a place and gets back its RuinBehavior, which it drives directly or through the window
 * that its FastFinish opens. Time passes only when the test calls the GameDriver, so each wait for
 * a window or an arrival is a Run, a Skip or a WaitFor.
 */
using System.Numerics;

namespace Shopvane.FarmTests;

/// <summary>Places to explore: who can go, what it costs, what they bring home, and how much of it survives a restart.</summary>
[Trait("Process", "Farms")]
public sealed class AdventureTests : IDisposable
{
    /// <summary>
    /// Belongs to one test alone, since xUnit makes a new object of this class for each test and
    /// disposes it afterwards.
    /// </summary>
    private readonly StartedGame started = new();
    private readonly GameDriver game;

    /// <summary>
    /// The progress expected after a single mastery point. It is compared for equality, so it has
    /// to match the game's own value.
    /// </summary>
    private const float LeastProgress = 0.05f;

    public AdventureTests()
    {
        game = started.Play;
        HUD.SetCurrency("level", 14);
        game.GoToTheFarm();
        foreach (var hero in new[] { "Wren_01", "Milo_01", "Heidi_01" })
            HeroManager.Instance!.SpawnAndIntroduceLocalHero(hero);
    }

    public void Dispose() => started.Dispose();

    [Fact]
    public void AnExplorationSurvivesARestartAndPaysOnce()
    {
        // The team is named here with Wren first, but the flag checked below carries Milo first:
        // one pair of helpers counts under one name, whatever the order of choice.
        Build("Sunny_Glade_01").StartExploration(["Wren_01", "Milo_01"]);
        game.SaveAndRestart();
        game.GoToTheFarm();
        // Looked up again, because the objects from before the restart belong to the game that has
        // ended.
        var glade = HeroManager.Instance!.GetRuin("Sunny_Glade_01")!;
        Assert.InRange(glade.SecondsRemainingForExploration, 1, 600);
        Assert.Equal(HeroState.BUSY, HeroManager.Instance.GetHero("Milo_01")!.CurrentState);
        Assert.Equal((1, 1, 1), (Flag("totalAdventures"), Flag("adventures_Milo_01_Wren_01"), Flag("adventuresAt_Sunny_Glade_01")));

        glade.PerformFastFinish();
        game.Run(1f);
        // Peeks at the loot before it is picked, with the same team, to know the amount that has
        // to arrive in the end.
        var expected = LootTableManager.Instance!.PeekDoobers(glade.LootTableId, ["Wren_01", "Milo_01"], 1);
        var coins = InventoryHelper.CountOf("coin");
        glade.FastFinish!.TapPick();
        game.Run(4f);
        // The player closes the window before tapping the finds: none is lost, and none is given twice.
        var dialog = game.WaitFor("FarmSceneCollect(Clone)");
        // Opening the finds pays nothing yet. The coins come once the window is closed.
        Assert.Equal(coins, InventoryHelper.CountOf("coin"));
        WQUIManager.CloseDialog(dialog);
        game.Run(2f);
        // Finishing once more after the window has paid must not add a second share, which the
        // exact sum below would reveal.
        glade.FinishExploration();
        Assert.Equal(coins + expected["coin"], InventoryHelper.CountOf("coin"));
        Assert.Equal((false, HeroState.IDLE), (glade.IsExploring, HeroManager.Instance.GetHero("Milo_01")!.CurrentState));
    }

    [Fact]
    public void TendingAPrizedAnimalRaisesItsMasteryAndChangesItsLoot()
    {
        var cow = Build("Cow_Prized_01");
        var (first, table) = (cow.ProtoData!.masteryLevels[0].masteryPointsRequirement, cow.LootTableId);
        cow.AddMasteryPoints(1);
        Assert.Equal((0, LeastProgress), (cow.MasteryLevel, cow.GetMasteryProgressToNextLevel(cow.MasteryPoints)));
        // Leaves 15 points to the first star. The visit by one helper has to fill that gap, after
        // which the points stand at exactly the requirement.
        cow.MasteryPoints = first - 15;
        Assert.NotEmpty(cow.GetMasteryNextRewards());
        cow.StartExploration(["Heidi_01"]);
        Assert.True(cow.ShouldLevelUpMasteryAfterTend());
        cow.FinishExploration();
        Assert.Equal((1, first), (cow.MasteryLevel, cow.MasteryPoints));
        Assert.NotEqual(table, cow.LootTableId);
        // Far beyond the last star there is no next level, so nothing is missing.
        Assert.Equal(0, cow.GetMasteryPointsToNextLevel(100_000, out _));

        // No star takes away what the animal gave before.
        foreach (var stars in WQProtoDatabase.All<ProtoRuin>().Select(static site => site.masteryLevels))
            foreach (var (star, next) in stars.Zip(stars.Skip(1)))
                Assert.Empty(GiftsAt(star).Except(GiftsAt(next)));

        // Mastery points are left out, as they are no gift that a higher star has to keep
        // offering.
        static IEnumerable<string> GiftsAt(ProtoMasteryLevel star) =>
            LootTableManager.Instance!.GetPotentialRewards(star.lootTableId!).Keys.Where(static item => item != RuinBehavior.Mastery);
    }

    /// <summary>
    /// A team here has two places. Wren and Milo fill them, so tapping Heidi puts her in Milo's
    /// place and leaves Wren and Heidi.
    /// </summary>
    [Fact]
    public void ChoosingAnotherHelperForAFullTeamReplacesTheLastOne()
    {
        game.Run(1f);
        Build("Sunny_Glade_01").FastFinish!.ShowSetupDialog();
        game.Run(2f);
        foreach (var hero in new[] { "Wren_01", "Milo_01", "Heidi_01" })
            game.Tap($"FarmScene(Clone)/Cards/{hero}");
        // A friend joins, and all cards change places.
        var dialog = game.Find("FarmScene(Clone)")!.Get<FarmSceneDialog>()!;
        dialog.OpenInvitationDialog();
        game.Run(1f);
        HeroManager.Instance!.SpawnAndIntroduceFriend(Haoyou.friendInfoDic.Values.First());
        SceneObject.FindFirst<FriendInvitationDialog>()!.Tell();
        WQUIManager.CloseDialog(SceneObject.FindFirst<FriendInvitationDialog>()!.Owner);
        game.Run(1f);
        // The choice has to follow the helpers and not the positions of their cards, which the
        // friend's arrival has just changed.
        Assert.Equal(2, SceneObject.FindAll<FarmSceneFarmHandCell>().Count(static card => card.chosen.Alive() is { Active: true }));
        InventoryHelper.SetItemMinimumTo("currency", "Carrot_01", 5, "");
        InventoryHelper.SetItemMinimumTo("currency", "Egg_01", 1, "");
        // Counted after the stock was raised, so that the difference below is the price of the
        // trip alone: two carrots.
        var carrots = InventoryHelper.CountOf("Carrot_01");
        game.Tap("FarmScene(Clone)/Explore");
        game.Run(2f);
        Assert.Equal(["Wren_01", "Heidi_01"], HeroManager.Instance!.GetHeroesAtLocation("Sunny_Glade_01"));
        Assert.Equal(carrots - 2, InventoryHelper.CountOf("Carrot_01"));
    }

    [Fact]
    public void AHelperChosenByDoubleClickStaysChosen()
    {
        Build("Sunny_Glade_01").FastFinish!.ShowSetupDialog();
        game.Run(2f);
        var card = game.Find("FarmScene(Clone)/Cards/Milo_01")!;
        // TapAt takes interface units, so the position is divided by the size of one unit.
        var place = card.Position / UIRoot.Unit;
        // Two taps a tenth of a second apart. If the second counted as a separate choice, it would
        // take Milo off the team again.
        for (var i = 0; i < 2; i++)
        {
            game.TapAt(place.X, place.Y);
            game.Run(0.1f);
        }
        Assert.True(card.Get<FarmSceneFarmHandCell>()!.chosen!.Active);
    }

    [Fact]
    public void NobodySetsOutWithAFriendWhoseVisitHasEndedInTheOpenWindow()
    {
        var friend = Haoyou.friendInfoDic.Values.First();
        HeroManager.Instance!.SpawnAndIntroduceFriend(friend);
        var glade = Build("Sunny_Glade_01");
        // Covers the costs first, so that a lack of goods can't be the reason why nobody sets out.
        foreach (var (item, count) in glade.EntryRequirements)
            InventoryHelper.SetItemMinimumTo("currency", item, count, "");
        glade.FastFinish!.ShowSetupDialog();
        game.Run(2f);
        game.Tap($"FarmScene(Clone)/Cards/{friend.id}");
        // The visit ends during this day while the window stays open with the friend still chosen.
        game.Skip(WQTime.DAY);
        game.Run(1f);
        game.Tap("FarmScene(Clone)/Explore");
        Assert.False(glade.IsExploring);
        game.Tap("FarmScene(Clone)/Cards/Milo_01");
        game.Tap("FarmScene(Clone)/Explore");
        // The friend's old choice must not travel along: Milo goes alone.
        Assert.Equal(["Milo_01"], HeroManager.Instance.GetHeroesAtLocation("Sunny_Glade_01"));
    }

    [Fact]
    public void AHelperWhoseFindsWaitTellsWhere()
    {
        var glade = Build("Sunny_Glade_01");
        glade.StartExploration(["Milo_01"]);
        // Ends the trip without collecting the finds, which keeps Milo tied to the glade when
        // another place asks for him.
        glade.PerformFastFinish();
        Build("Cow_Prized_01").FastFinish!.ShowSetupDialog();
        game.Run(2f);
        Assert.Equal("Finds wait", game.Text("FarmScene(Clone)/Cards/Milo_01/State"));
        game.Tap("FarmScene(Clone)/Cards/Milo_01");
        Assert.Equal("Milo\nWaits at: Sunny Glade", game.Text("InfoToaster(Clone)/Line"));
    }

    [Fact]
    public void GemsBuyAllMissingRequirementsAndTheReasonNamesTheKindOfPlace()
    {
        var reasons = new List<string>();
        InventoryHelper.Currency!.Add("key", 500, "");
        // Notes the reason of each change in gems, whose id is "key", and passes over the goods
        // that arrive at the same time.
        WQEngineNotifications.InventoryCurrencyChangedEvent += (reason, item, _) => reasons.AddRange(item == "key" ? [reason] : []);
        foreach (var place in new[] { Build("Sunny_Glade_01"), Build("Cow_Prized_01") })
        {
            foreach (var (item, _) in place.EntryRequirements)
                HUD.SetCurrency(item, 0);
            place.FastFinish!.ShowSetupDialog();
            var dialog = game.WaitFor("FarmScene(Clone)");
            dialog.Get<FarmSceneDialog>()!.OnTapBuyRequirements();
            Assert.True(InventoryHelper.CheckItems(place.EntryRequirements, InventoryHelper.Currency));
            WQUIManager.CloseDialog(dialog);
            game.Run(1f);
        }
        // One entry for each place shows that all its missing goods are paid for in one go, not
        // item by item.
        Assert.Equal(["FarmSceneBuyRequirements", "PrizedAnimalBuyRequirements"], reasons);
    }

    [Theory]
    [InlineData(25)]
    [InlineData(30)]
    [InlineData(40)]
    public void ALongerAdventurePaysMoreCoins(int level)
    {
        HUD.SetCurrency("level", level);
        // Sorts by time and then by coins, so trips of equal length can't break the order. Times
        // and coins of (60, 5), (60, 8), (120, 8) pass, while (60, 9), (120, 8) fail.
        int[] coins =
        [
            .. WQProtoDatabase.All<ProtoRuin>()
                .Where(place => place.levelUnlock <= level)
                .Select(static place => (Time: place.timeRequiredForCompletionSeconds, Coins: CoinsOf(place)))
                .Where(static trip => trip.Coins > 0)
                .Order()
                .Select(static trip => trip.Coins),
        ];
        // Keeps the comparison below from passing on an empty or very short list.
        Assert.True(coins.Length > 6);
        Assert.Equal(coins.Order(), coins);

        static int CoinsOf(ProtoRuin place) => place.lootTableId is { } table ? LootTableManager.Instance!.GetAmount(table, "coin", null) : 0;
    }

    [Fact]
    public void SellingAPrizedAnimalTellsThatItsStarsAreLostAndSendsItsHelpersHome()
    {
        var pen = Build("Cow_Prized_01");
        // Gives the animal a star to lose before the question is asked.
        pen.MasteryLevel = 1;
        pen.StartExploration(["Heidi_01", "Milo_01"]);
        game.Run(1f);
        Assert.False(HeroManager.Instance!.GetHero("Heidi_01")!.IsAvailable);
        EntityPlacementController.Instance!.SelectEntity(pen.Owner, sellEnabled: true);
        EntityPlacementController.Instance.Sell();
        Assert.EndsWith("\nIts stars are lost. A new one begins without any.", game.Text("GenericDialog(Clone)/Description"));
        // Confirms the sale directly instead of tapping the button in the dialog.
        EntityPlacementController.Instance.OnSellConfirm();
        game.Run(1f);
        Assert.All((string[])["Heidi_01", "Milo_01"], static hand => Assert.True(HeroManager.Instance!.GetHero(hand)!.IsAvailable));
    }

    [Fact]
    public void HelpersOfAPlaceThatNoLongerExistComeHomeAfterARestart()
    {
        var pen = Build("Cow_Prized_01");
        pen.StartExploration(["Heidi_01"]);
        Build("Sunny_Glade_01").StartExploration(["Milo_01"]);
        // Removes the pen without selling it, so Heidi is still away afterwards. Only the restart
        // finds that her place is gone and frees her.
        SceneObject.Destroy(pen.Owner);
        game.Run(1f);
        Assert.False(HeroManager.Instance!.GetHero("Heidi_01")!.IsAvailable);
        game.SaveAndRestart();
        game.GoToTheFarm();
        Assert.True(HeroManager.Instance!.GetHero("Heidi_01")!.IsAvailable);
        Assert.Equal(HeroState.BUSY, HeroManager.Instance.GetHero("Milo_01")!.CurrentState);
    }

    private static int Flag(string name) => InventoryHelper.GetFlag(name);

    /// <summary>
    /// Asks for the same spot whichever place is built. The half second lets the place register
    /// with HeroManager, since the result is taken to be there.
    /// </summary>
    private RuinBehavior Build(string id)
    {
        LocalServices.FullFarm.Place(id, new Vector3(4f, 0f, -7f) * WQObstructionManager.tileSize);
        game.Run(0.5f);
        return HeroManager.Instance!.GetRuin(id)!;
    }
}
