/*
 * Sets something going on the farm, such as a crop, a baking job or a quest, hands control back at
 * a yield, and then checks how it came out. The scenarios are iterators, so nothing runs until the
 * caller asks for the first text, and the part after the yield runs once the caller asks again,
 * after whatever comes between. Local values carry over what was true before the yield, while
 * scene objects and managers are looked up afresh where they may have been replaced.
 */
using Shopvane.Engine;
using Shopvane.LocalServices;
using static Shopvane.Bench.Hands;

namespace Shopvane.Bench;

internal static partial class UnderWay
{
    /// <summary>
    /// Explorer belongs with Glade and Groom with Cow: these are the two pairs of place and hand
    /// that Explore is given.
    /// </summary>
    public const string Explorer = "Wren_01", Groom = "Heidi_01", Glade = "Sunny_Glade_01", Cow = "Cow_Prized_01";

    /// <summary>
    /// Null while there is no tree or it has no state yet. Null equals none of the constants it is
    /// compared with, so the waits in MoneyTree simply go on until a state is there.
    /// </summary>
    private static int? State => MoneyTreeScript.instance?.state?.state;

    private static IEnumerable<string> Crop(Hands player)
    {
        player.GoToTheFarm();
        // Takes a free field that names its own seed in costType. The position is kept to find the
        // field again after the yield, when this object may be gone.
        var field = SceneObject.FindAll<MillStage>().First(static mill => mill is { Interact: true, ProtoDataInteract.costType: not null });
        var (seed, place) = (field.ProtoDataInteract!.costType!, field.Owner.Position);
        Have(seed, 50);
        field.OnInteract(seed);
        Must(!field.Interact, "Nothing is sown");
        yield return "";
        player.GoToTheFarm();
        // Single throws if no field or more than one lies at that position, so a field that was
        // lost or doubled is noticed too.
        field = SceneObject.FindAll<MillStage>().Single(mill => mill.Owner.Position == place);
        Must(field.Tap, "It is not ripe");
        field.Complete();
        player.Game.Run(4f);
        Must(field.Interact, "It is not reaped");
    }

    private static IEnumerable<string> Job(Hands player)
    {
        const string Oven = "Pastry_Oven_01", Bread = "Bread_01";
        player.GoToTheFarm();
        Have("Flour_01", 5);
        Have("Egg_01", 5);
        // The loaves are counted before the job starts, so one job must leave exactly one more: 3
        // before means 4 at the end. A loaf that is lost and a loaf handed out twice both fail.
        var (id, before) = (WorkshopCollect.GetInstanceById(Oven)!.GetId(), Count(Bread));
        Must(WorkshopManager.Instance!.StartCrafting(id, Bread, 1, ItemManager.Instance!.GetItem(Bread)!.creationTimeSeconds, null), "Nothing is baked");
        yield return "";
        player.GoToTheFarm();
        // The job has to be finished but still waiting in the oven, because it is the tap below
        // that brings the bread to the player.
        Must(CraftingManager.Instance!.GetCompletedJobsById(id) is { Count: 1 }, "The bread is not ready");
        WorkshopCollect.GetInstanceById(Oven)!.OnWorkshopTapped();
        player.Game.Run(4f);
        Must(Count(Bread) == before + 1, $"There are {Count(Bread) - before} loaves");
    }

    private static IEnumerable<string> Site(Hands player)
    {
        const string Stove = "Stovetop_01";
        player.GoToTheFarm();
        Have("Bricks_01", 2);
        Have("Planks_01", 1);
        JourneySteps.For(player.Game)["build"](Stove);
        player.Game.Run(1f);
        yield return $"{Stove} 0 > 1";
        player.GoToTheFarm();
        // Throws unless exactly one stove exists, so a building that vanished or was doubled
        // doesn't get past this line.
        var building = WQEntitiesManager.GetWorldEntitiesByProtoId(Stove).Single().Get<MultiStageBuilding>()!;
        // The construction site may already be gone. Then nothing is touched, and Complete alone
        // decides.
        SceneObject.FindFirst<MultiStageConstructionSite>()?.OnInteract();
        player.Game.Run(3f);
        Must(building.Complete, "It does not stand");
    }

    /// <summary>A building that was chosen in the store but not placed yet.</summary>
    private static IEnumerable<string> InHand(Hands player)
    {
        player.GoToTheFarm();
        // The namespace is needed because this class has a property called Market of its own,
        // which the short name would find first.
        Shopvane.Market.OpenDialog("Stovetop_01");
        player.Game.Run(2f);
        // The path is made of object names, so the card is first found by its item and its name is
        // then put into the path.
        player.Game.Tap($"Market(Clone)/{SceneObject.FindAll<MarketCard>().First(static card => card.ItemId == "Stovetop_01").Owner.Name}/Buy");
        player.Game.WaitFor("Placement_HUD(Clone)");
        yield return "";
        Must(!EntityPlacementController.Instance!.IsEntitySelected(), "It is still in the hand");
    }

    private static IEnumerable<string> Land(Hands player)
    {
        player.GoToTheFarm();
        var land = LandExpansionManager.Instance!;
        // Picks the cheapest plot among those whose level is unlocked, so that the coins provided
        // below go as far as they can.
        var plot = land.GetPossibleExpansions().Where(land.IsLevelUnlocked).MinBy(static plot => plot.unlockCoins)!.id!;
        Have("coin", 50_000);
        land.CompleteExpansion(plot);
        Must(land.IsPurchased(plot), "It is not bought");
        yield return "";
        // Asked before the farm is visited again, so this looks at the manager's record alone. The
        // goats below then show whether the scene agrees with it.
        Must(LandExpansionManager.Instance!.IsPurchased(plot), "It is lost");
        player.GoToTheFarm();
        Must(player.Game.Find("Goat(Clone)") is null, "The goats stay");
    }

    private static IEnumerable<string> Chest(Hands player)
    {
        player.GoToTheFarm();
        var chest = MillStageTreasureChest.SpawnTreasureChest(SceneObject.FindFirst<MillStage>()!.Get<WQObstruction>()!)!;
        var inside = chest.currencyIds.Zip(chest.currencyAmounts).ToList();
        // The content is taken off the count read right after the chest appears, and the last
        // check adds it again. With 120 coins held and 20 inside, before is 100, and at least 120
        // must be there at the end.
        var before = inside.ConvertAll(static one => Count(one.First) - one.Second);
        chest.WaitTime = 1f;
        yield return "";
        for (var i = 0; i < inside.Count; i++)
            Must(Count(inside[i].First) >= before[i] + inside[i].Second, $"{inside[i]} did not come");
    }

    private static IEnumerable<string> MoneyTree(Hands player)
    {
        player.GoToTheFarm();
        player.Game.WaitFor(static () => MoneyTreeScript.instance?.state is not null, "There is no tree");
        MoneyTreeScript.instance!.TryHarvest();
        // The tree begins with a crop on it. That one is picked first, so that the crop that
        // ripens after the yield is the one planted here.
        player.Game.WaitFor(static () => State == MoneyTreeState.MT_STATE_SEED, "The first crop stays there");
        player.Game.Run(5f);
        MoneyTreeScript.instance!.TrySeed();
        player.Game.WaitFor(static () => State == MoneyTreeState.MT_STATE_GROWING, "Nothing is planted");
        yield return "";
        player.GoToTheFarm();
        player.Game.WaitFor(static () => State == MoneyTreeState.MT_STATE_MATURE, "It is not ripe");
        MoneyTreeScript.instance!.TryHarvest();
        player.Game.WaitFor(static () => State == MoneyTreeState.MT_STATE_SEED, "It is not picked");
    }

    private static IEnumerable<string> Hire(Hands player)
    {
        player.GoToTheFarm();
        MarketController.BuyHero(WQProtoDatabase.GetDataByTypeAndId<ProtoHero>("Dakota_01")!, "FarmHands");
        player.Game.Tap("PremiumPurchaseConfirm(Clone)/Buy");
        yield return "Dakota_01 0 > 1";
        // The pattern also fails on null, so a hand that is missing altogether counts as not
        // having come.
        Must(HeroManager.Instance!.GetHero("Dakota_01") is { IsAvailable: true }, "She has not come");
    }

    private static IEnumerable<string> Helper(Hands player)
    {
        player.GoToTheFarm();
        AllianceKnightsManager.Receive("Gardener_01");
        yield return "";
        // Exactly one: a helper who was lost and one who was received twice both fail.
        Must(HeroManager.Instance!.VisitingHeroes.Count == 1, $"{HeroManager.Instance.VisitingHeroes.Count} helpers are there");
    }

    private static IEnumerable<string> Exploration(Hands player) => Explore(player, Glade, Explorer);

    private static IEnumerable<string> Grooming(Hands player) => Explore(player, Cow, Groom);

    /// <summary>
    /// Shared by Exploration and Grooming, which only choose the place and the hand and pass this
    /// iterator on. The hand has to be free at the start, since being no longer available is the
    /// proof that the trip began.
    /// </summary>
    private static IEnumerable<string> Explore(Hands player, string place, string hand)
    {
        player.GoToTheFarm();
        HeroManager.Instance!.GetRuin(place)!.StartExploration([hand]);
        Must(!HeroManager.Instance.GetHero(hand)!.IsAvailable, "Nobody goes there");
        yield return "";
        player.GoToTheFarm();
        var site = HeroManager.Instance!.GetRuin(place)!;
        // The time is up, but the trip still counts as running until FinishExploration ends it.
        Must(site is { IsExploring: true, SecondsRemainingForExploration: 0 }, $"{site.SecondsRemainingForExploration} seconds are left");
        // Read only now, so that experience earned during the yield can't pass for what the trip
        // brings.
        var experience = Count("xp");
        site.FinishExploration();
        player.Game.Run(4f);
        Must(HeroManager.Instance.GetHero(hand)!.IsAvailable, "Nobody comes home");
        Must(Count("xp") > experience, "Nothing is brought");
    }

    private static IEnumerable<string> Quest(Hands player)
    {
        // Looks for a running quest whose first task needs more than one step, because with an
        // amount of 1 the single step below would already finish it. Only the id is kept, and Step
        // fetches the task anew each time.
        var quest = WQProtoDatabase.All<ProtoQuest>().First(static quest =>
            quest is { runtimeState: ProtoQuestState.Active, tasks: [{ amount: > 1 }, ..] } && !quest.id!.Contains("FTUE")).id!;
        var task = Step();
        WQQuestManager.Instance!.AddProgress(task, 1);
        var done = task.runtimeProgress;
        yield return "";
        // More progress than before is fine, since what comes between may move the same task
        // along; less means that some was lost.
        Must(Step().runtimeProgress >= done, $"{quest} is at {Step().runtimeProgress} instead of {done}");

        ProtoQuestTask Step() => WQQuestManager.Instance!.GetQuest(quest)!.tasks[0];
    }

    private static IEnumerable<string> Points(Hands player)
    {
        const int Won = 100;
        WQEventManager.Instance!.CheckForActiveEvents();
        player.Game.Run(3f);
        var running = WQEventManager.Instance.GetFirstEvent() ?? throw new JourneyException("There is no event");
        running.SetEventFtueStarted();
        // There are two kinds of event. One with a merchant collects points and ends at the yield
        // break; any other goes on below, where the tasks of its first phase are fulfilled and its
        // prize is awaited. Either way just one yield is reached.
        if (EventMerchantComponent.Instance?.Event == running)
        {
            EventMerchantComponent.Instance.AddPoints(Won);
            yield return "";
            var points = EventMerchantComponent.Instance.TotalPoints;
            // The points matter only while the same event is still on. They must then be exactly
            // 100, which relies on the merchant starting from 0.
            Must(EventMerchantComponent.Instance.Event?.id != running.id || points == Won, $"There are {points} points");
            yield break;
        }
        var part = running.Phases[0];
        player.Game.WaitFor(() => part.quest!.runtimeState == ProtoQuestState.Active, "The first part does not begin", 60f);
        foreach (var task in part.quest!.tasks)
            WQQuestManager.Instance!.AddProgress(task, task.amount);
        var (prize, amount) = running.PrizeOf(part);
        var before = Owned();
        yield return "";
        MotdMainDialog.OpenCustomMotd(MotdCardType.EndOfEvent, running.id!);
        player.Game.WaitFor(() => Owned() >= before + amount, "Its prize never comes");

        // A prize may lie in the inventory or among the granted market items, so both are added up
        // and it counts wherever it lands.
        int Owned() => InventoryHelper.CountOf(prize) + InventoryHelper.GrantedMarketItems!.GetCount(prize);
    }
}
