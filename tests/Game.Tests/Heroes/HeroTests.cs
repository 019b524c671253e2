/*
 * Follows helpers through a running game: hiring, arrival by truck, adventures, visits to friends,
 * and restarts from a saved game. The constructor starts a game, sets level and coins, and goes to
 * the farm; Dispose ends that game. Since xUnit creates the class anew for each test, no helper
 * carries over. Hire orders through the market without waiting for the arrival, so tests run the
 * game for some seconds before AssertAtHome checks state and place. After a restart they go to the
 * farm again before they look.
 */
using Shopvane.LocalServices;

namespace Shopvane.HeroesTests;

/// <summary>Farm hands and knights: how they arrive, where they live, and what becomes of them.</summary>
[Trait("Process", "Farms")]
public sealed class HeroTests : IDisposable
{
    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public HeroTests()
    {
        game = started.Play;
        HUD.SetCurrency("level", 9);
        HUD.SetCurrency("coin", 2000);
        game.GoToTheFarm();
    }

    /// <summary>
    /// Read at each use, so that no test keeps hold of the manager from before a restart.
    /// </summary>
    private static HeroManager Heroes => HeroManager.Instance!;

    public void Dispose() => started.Dispose();

    [Fact]
    public void AHiredFarmHandArrivesByTruckAndStaysAfterARestart()
    {
        List<string> heard = [];
        WQEngineNotifications.Sound += heard.Add;
        Hire("Dakota_01");
        // A farm hand who is still on the way can't be hired twice.
        Hire("Dakota_01");
        Assert.Null(Heroes.GetHero("Dakota_01"));
        game.Run(2f);
        // After two seconds the arrival is still under way. The eight that follow are enough to
        // finish it.
        Assert.True(IntroduceFarmHand.IsRunning());
        game.Run(8f);
        AssertAtHome("Dakota_01");
        game.Run(8f);
        // The filter leaves out the first letter because the cues spell it both ways, as in
        // sndTruckStop and sndtruckDestroyed.
        Assert.Equal(
            ["sndTruckIdleLoop", "sndTruckStop", "sndTruckStart", "sndTruckIdleLoop", "sndtruckDestroyed"],
            heard.FindAll(static cue => cue.Contains("ruck")));
        // 400 of the 2000 coins are gone, so the second order for the same farm hand wasn't
        // charged.
        Assert.Equal(1600, InventoryHelper.CountOf("coin"));

        // Two arrivals in a row use two trucks, and the game is closed while the second is on its way.
        HUD.SetCurrency("coin", 8000);
        Hire("Milo_01");
        game.Run(1f);
        Hire("Heidi_01");
        game.Run(0.5f);
        // Half a second after the second order the first farm hand must be home, though a lone
        // arrival was still running after two seconds.
        AssertAtHome("Milo_01");
        game.Run(1f);
        // A farm hand that only a later version of the game knows must stay in the saved game.
        Heroes.RestoreFromBlobData(Saved("{\"heroes\":{\"Later_01\":{\"st\":{\"uid\":\"Later_01\",\"pid\":\"Later_01\",\"spent\":true}}}}"));
        game.TakeErrors();
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.Run(8f);
        AssertAtHome("Dakota_01");
        AssertAtHome("Heidi_01");
        // The entry has survived loading, saving and loading again, although no hero with that id
        // is known.
        Assert.Contains("\"Later_01\":{\"st\":{\"uid\":\"Later_01\"", Json.Write(Heroes.GetBlobDataToSave()));
    }

    [Fact]
    public void ADogThatIsStillRunningToItsKennelIsThereEvenIfACatIsBought()
    {
        HUD.SetCurrency("coin", 5000);
        // Both houses stand before the orders, so that each animal has a place to run to.
        FullFarm.Build("Dog_House_01");
        FullFarm.Build("Cat_House_01");
        Hire("Barley_01");
        // Too short for the dog to arrive, so the cat's introduction begins in the middle of his.
        game.Run(0.2f);
        Hire("Mitzi_01");
        Assert.True(IntroduceFarmHand.IsRunning());
        game.Run(3f);
        Assert.All(["Barley_01", "Mitzi_01"], static pet => Assert.NotNull(Heroes.GetHero(pet)));
    }

    /// <summary>Each needs a full figure at the start of an adventure and in the house: a portrait would fill the window.</summary>
    [Fact]
    public void EveryFarmHandHasAFigureAndAPlaceAtTheFarmhouseAndFindsWhatTheOfferShows()
    {
        var hands = WQProtoDatabase.All<ProtoHero>().Where(static hero => hero.heroType == HeroType.Hero).ToList();
        Assert.All(hands, static hero => Assert.NotNull(Assets.Load<SceneObject>(hero.visualUI!)!.GetInChildren<Figure>(includeInactive: true)));
        // A farm hand's LocationIndex points into these positions, so there must be at least one
        // for each.
        Assert.True(Heroes.GetHouse("Farmhouse_01")!.FarmHand_Positions.Length >= hands.Count);
        var finds = WQProtoDatabase.All<ProtoLootTable>().SelectMany(static table => table.heroDrops).Select(static drop => (drop.hero, drop.item)).ToHashSet();
        // An item that the offer shows must really drop for that very hero in some loot table,
        // hence the pairs.
        Assert.All(WQProtoDatabase.All<ProtoHero>(), hero => Assert.All(hero.specialItems, item => Assert.Contains((hero.id, item), finds)));
    }

    [Fact]
    public void AfterExploringKnightsLeaveAndFarmHandsComeHome()
    {
        Heroes.SpawnAndIntroduceLocalHero("Dakota_01");
        var knight = Heroes.SpawnAndRegisterFreeKnight("Knight_Free_01")!;
        // This guest's time is up in five seconds, while the knight before has no such limit.
        var late = Heroes.SpawnAndRegisterVisitingHero("Knight_Free_01", "77", WQTime.CurrentUnix() + 5, "Ada", null)!;
        Assert.Equal((HeroState.IDLE, true, false), (knight.CurrentState, knight.IsFreeKnight, late.IsFreeKnight));
        Assert.NotEqual(knight.LocationIndex, late.LocationIndex);

        var site = new SceneObject("Site").Add<RuinBehavior>();
        Heroes.RegisterRuin("Glade", site);
        Heroes.SendHeroesOnExploration(["Dakota_01"], "Glade");
        // The place is registered, but no exploration has begun there, so she isn't sent.
        Assert.False(Heroes.GetHero("Dakota_01")!.IsExploring);
        site.StartExploration([]);
        // An id that nobody has is passed over, and the others go in the order given.
        Heroes.SendHeroesOnExploration([knight.UniqueId, "Nobody", "Dakota_01"], "Glade");
        Assert.Equal([knight.UniqueId, "Dakota_01"], Heroes.GetHeroesAtLocation("Glade"));
        Assert.Equal(HeroState.BUSY, knight.CurrentState);
        // The inn's guest list leads to the place, and doesn't cover it.
        WQUIManager.Instance!.OpenDialogByName("InnGuests");
        game.Run(1f);
        game.Tap("InnGuests(Clone)/Explores");
        game.Run(1f);
        Assert.Null(game.Find("InnGuests(Clone)"));

        // Together with the two seconds above this passes the guest's five.
        game.Run(6f);
        Assert.Equal(HeroState.EXPIRED, late.CurrentState);
        Assert.False(late.Owner.Active);
        Heroes.SendHeroesToFarmHouse(Heroes.GetHeroesAtLocation("Glade"));
        AssertAtHome("Dakota_01");
        // The same call that brings the farm hand home dismisses the free knight, who has done his
        // one adventure.
        Assert.Null(Heroes.GetHero(knight.UniqueId));
        Assert.Equal(AllianceFlowState.UsedFirstKnight, AllianceManager.CurrentAllianceFlowState);
    }

    [Fact]
    public void OpeningAlliancesTheFirstTimeBringsOneFreeKnight()
    {
        HUD.SetCurrency("level", 14);
        // The second opening must not bring a second knight, and neither may the restart below.
        for (var i = 0; i < 2; i++)
        {
            AllianceManager.OpenManagerOrLockedDialog();
            game.Run(1f);
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        }
        Assert.True(Assert.Single(Heroes.VisitingHeroes).IsFreeKnight);
        game.SaveAndRestart(60);
        game.GoToTheFarm();
        Assert.Single(Heroes.VisitingHeroes);
    }

    [Fact]
    public void UsedHelpingHandsReturnOneEveryTwoHours()
    {
        var now = WQTime.CurrentUnix();
        var all = AllianceManager.FreeHands;
        for (var i = 0; i < 3; i++)
            AllianceManager.UseHand();
        Assert.Equal(all - 3, AllianceManager.FreeHands);
        // Hands return one after the other, and not together: after 7200, 14400 and 21600 seconds.
        // Three seconds of slack cover the time the test itself takes.
        foreach (var (i, time) in AllianceManager.EdictAvailableTimes.Take(3).Index())
            Assert.InRange(time - now, 7200 * (i + 1) - 3, 7200 * (i + 1) + 3);
        // 7300 seconds are past the first return but not the second, so one of three hands is
        // back.
        game.SaveAndRestart(7300);
        game.GoToTheFarm();
        Assert.Equal(all - 2, AllianceManager.FreeHands);
    }

    [Fact]
    public void AHelpingHandThatComesBackCanBeSentFromTheOpenWindow()
    {
        while (AllianceManager.FreeHands > 0)
            AllianceManager.UseHand();
        var window = WQUIManager.Instance!.OpenCustomDialog<HelpingHandDialog>()!;
        game.Run(1f);
        Assert.False(window.SendButton.Active);
        // The window stays open while the time passes, so it has to notice the returned hand by
        // itself.
        game.Skip(AllianceManager.NextHandIn);
        game.Run(1f);
        Assert.True(window.SendButton.Active);
    }

    /// <summary>With weights of 1 and 3, the second kind of work is chosen three times out of four.</summary>
    [Theory]
    [InlineData(0.2f, 0)]
    [InlineData(0.3f, 1)]
    [InlineData(1f, 0)]
    public void WorkIsChosenByItsWeight(float chance, int chosen)
    {
        // The third has no animations and must not count. Of a total weight of 4, a chance of 0.2
        // gives 0.8 and falls to the first, 0.3 gives 1.2 and falls to the second. A chance of
        // exactly 1 is past the end and comes back to the first.
        List<FarmSceneTend> tends = [new() { TendAnims = ["idle"] }, new() { TendAnims = ["wave"], Probability = 3f }, new()];
        Assert.Same(tends[chosen], TendPlayer.Choose(tends, chance));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HelpersWhoArriveDuringAVisitStayAndEveryVisitCounts(bool isLent)
    {
        List<long> visited = [];
        WQEngineNotifications.DeedDone += (kind, _, which) =>
        {
            if (kind == DeedKind.FriendVisited)
                visited.Add(which);
        };
        if (isLent)
            AllianceKnightsManager.Receive("Gardener_01");
        else
            Hire("Dakota_01");
        // The friends are copied to a list first, because the game runs on and may change the
        // dictionary during the loop.
        foreach (var friend in Haoyou.friendInfoDic.Values.Take(2).ToList())
        {
            // One second is too short for an arrival, so the player leaves while the helper is
            // still on the way.
            game.Run(1f);
            game.VisitFarm(friend);
            game.Run(12f);
        }
        game.ComeHome();
        game.Run(5f);
        if (isLent)
            Assert.True(Assert.Single(Heroes.VisitingHeroes) != null);
        else
            AssertAtHome("Dakota_01");
        // Distinct, because what matters is that both friends are counted, however often a visit
        // is announced.
        Assert.Equal(2, visited.Distinct().Count());
    }

    [Fact]
    public void BothVisitsCountEvenIfTheGameClosesDuringTheSecond()
    {
        var friends = Haoyou.friendInfoDic.Values.Take(2).ToList();
        foreach (var friend in friends)
        {
            game.VisitFarm(friend);
            game.Run(1f);
        }
        game.SaveAndRestart();
        game.GoToTheFarm();
        var day = Json.Write(EverydayWorkManager.Instance!.GetBlobDataToSave());
        // With its quotes an id can't be found inside a longer one.
        Assert.All(friends, friend => Assert.Contains($"\"{friend.Uid}\"", day));
    }

    [Fact]
    public void WhoeverHasNoPrizedAnimalIsLedToWhereTheyAreSold()
    {
        HUD.SetCurrency("level", 12);
        JourneySteps.All["open"]("Helpers");
        game.Run(1f);
        game.Tap("Rows/Prized");
        game.WaitFor("Market(Clone)");
        game.Run(1f);
        Assert.Equal("PrizedAnimals", Market._selectedCategoryId);
    }

    [Fact]
    public void TheListOfHelpersLeadsToWhereFriendsAreInvitedToTheFarm()
    {
        JourneySteps.All["open"]("Helpers");
        game.Run(1f);
        game.Tap("Rows/Guests");
        game.WaitFor("FriendInvitation(Clone)");
        game.Run(1f);
        game.Tap("Card(Clone)/Invite");
        Assert.Single(Heroes.FriHeroList);
    }

    [Fact]
    public void NobodyIsHiredAndNoInnIsSoldBeforeThereIsAnythingToDo()
    {
        // The lowest level at which any site opens. Nobody on sale may be offered earlier, as
        // there would be no adventure to send them on.
        var firstAdventure = WQProtoDatabase.All<ProtoRuin>().Min(static site => site.levelUnlock);
        Assert.All(WQProtoDatabase.All<ProtoHero>().Where(static hand => hand.showInMarket), hand => Assert.True(hand.levelUnlock >= firstAdventure, hand.id));
        // The inn's guests come from an alliance.
        Assert.True(WQProtoDatabase.GetDataByTypeAndId<ProtoHeroHouse>("Inn_01")!.levelUnlock >= AllianceManager.AllianceEligibilityLevel);
    }

    /// <summary>
    /// Orders and confirms, but returns before the helper has arrived.
    /// </summary>
    private void Hire(string id)
    {
        MarketController.BuyHero(WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(id)!, "FarmHands");
        game.Tap("PremiumPurchaseConfirm(Clone)/Buy");
    }

    private static void AssertAtHome(string id)
    {
        var hero = Heroes.GetHero(id)!;
        Assert.Equal(HeroState.IDLE, hero.CurrentState);
        // Being idle isn't enough: the hero must also stand on the very spot that its index names.
        Assert.Equal(Heroes.GetHouse("Farmhouse_01")!.FarmHand_Positions[hero.LocationIndex].Position, hero.RenderLoc);
    }

    /// <summary>
    /// The text must hold a JSON object, as anything else fails the cast.
    /// </summary>
    private static OrderedMap Saved(string json) => (OrderedMap)Json.Read(json)!;
}
