using System.Globalization;
using QX.Vdk.VLocalization;
using Shopvane.LocalServices;

namespace Shopvane.MerchantsTests;

/// <summary>The river barge's visits, offers and waits.</summary>
public sealed class BargeTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static PikesMerchantComponent Barge => SceneObject.FindActive("PikesBarge_01")!.Get<PikesMerchantComponent>()!;

    [Fact]
    public void TheBargeComesAndGoesOnScheduleAndPaysABonusForItsFavourite()
    {
        JourneySteps.All["level"]("18");
        game.Run(1f);
        Assert.True(Barge.isActive);
        for (var visit = 0; visit < 20; visit++)
        {
            Barge.SetActiveState(false);
            var offers = Barge.GetRefreshedOffers();
            Assert.Equal(5, offers.Count);
            for (var sales = 0; sales < 3; sales++)
            {
                Assert.All(offers, offer => Assert.Equal(IsMadeOf(offer.itemId, Barge.specialItemId), offer.bonus > 0));
                Barge.NewOffer(offers.FindIndex(static offer => offer.bonus > 0));
            }
        }

        // The barge is away for four hours and there for eight, and keeps to that after a restart.
        var special = Barge.specialItemId;
        game.SaveAndRestart(secondsLater: 4 * WQTime.HOUR - 100);
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Run(2f);
        Assert.Equal((false, special), (Barge.isActive, Barge.specialItemId));
        game.Skip(100);
        game.Run(0.1f);
        Assert.Equal((true, special, true), (Barge.isActive, Barge.specialItemId, PikesMerchantComponent.IsPikesBargeOpen()));
        game.Skip(8 * WQTime.HOUR + 1);
        game.Run(0.1f);
        Assert.False(Barge.isActive);

        // Players who come once a day always find it: it has left, and come back, while the game was closed.
        game.Skip(4 * WQTime.HOUR);
        game.Run(0.1f);
        for (var day = 0; day < 2; day++)
        {
            game.SaveAndRestart(secondsLater: WQTime.DAY);
            game.WaitFor("Market_HUD(Clone)", 60f);
            game.Run(2f);
            Assert.True(Barge.isActive);
        }

        static bool IsMadeOf(string item, string special) =>
            item == special || (ItemManager.Instance!.GetItem(item)?.purchaseCosts ?? []).Any(cost => IsMadeOf(cost.Key, special));
    }

    [Fact]
    public void SendingTheBargeAwayAsksFirstAndNamesWantedGoodsThatAreInStock()
    {
        JourneySteps.All["level"]("18");
        game.GoToTheFarm();
        Barge.SetActiveState(true);
        foreach (var offer in Barge.GetRefreshedOffers())
            JourneySteps.All["have"]($"{offer.itemId} 0");
        Barge.Get<PikesMerchantBehavior>()!.PopMerchantDialog();
        Assert.Contains("stays away for 4h", Question());
        game.Tap("GenericDialog(Clone)/Second");
        game.Run(1f);
        Assert.True(Barge.isActive);
        var wanted = Barge.GetOffers()[0];
        JourneySteps.All["have"]($"{wanted.itemId} {wanted.amount}");
        Assert.Contains(Currency.Words(wanted.itemId, wanted.amount), Question());
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.False(Barge.isActive);

        string Question()
        {
            game.Tap("PikesBargeBoard(Clone)/Go");
            game.Run(1f);
            return game.Text("GenericDialog(Clone)/Description");
        }
    }

    [Fact]
    public void TheReminderBeforeTheBargeLeavesCountsWhatIsMissingOrNamesWhatIsReady()
    {
        JourneySteps.All["level"]("18");
        Barge.SetActiveState(true);
        var offers = Barge.GetRefreshedOffers();
        foreach (var offer in offers)
            JourneySteps.All["have"]($"{offer.itemId} {offer.amount}");
        Assert.Equal($"A buyer is asking for this: {Currency.Words(offers[0].itemId, offers[0].amount)}. You have it!", Reminder());
        JourneySteps.All["have"]($"{offers[0].itemId} {offers[0].amount - 1}");
        // Other reminders may delay this one, so it names the time.
        var leaves = LocaleFormatter.formatTime(WQTime.ToLocalDateTime(Barge.EndTime), hasSeconds: false);
        Assert.Equal($"The river barge casts off at {leaves}. Still missing on deck: 1 piece.", Reminder());

        static string Reminder() => NotificationManager.Instance!.Preview().Planned.Single(static one => one.uniqueId == "PikesBarge_01_departing").message;
    }

    [Fact]
    public void TheBargeCanBeCalledBackEarlyForGems()
    {
        JourneySteps.All["level"]("18");
        JourneySteps.All["have"]("key 0");
        game.GoToTheFarm();
        Barge.SetActiveState(false);
        game.Run(5f);
        // The barge is out of sight. Its entry on the map shows when it returns.
        HudEntry.Find("Barge", HudPlace.Farm).Open();
        game.Run(3f);
        game.Tap("BargeAway(Clone)/Call");
        game.Run(1f);
        Assert.False(Barge.isActive);
        new Shopkeeper(game).CloseDialogs();

        JourneySteps.All["have"]("key 100");
        Barge.Get<PikesMerchantBehavior>()!.ShowPayToRushDialog();
        game.Run(0.5f);
        var price = int.Parse(game.Text("BargeAway(Clone)/Call/Text").Split(' ')[^1], CultureInfo.InvariantCulture);
        game.Tap("BargeAway(Clone)/Call");
        game.Run(1f);
        if (game.Find("BuyoutNotice(Clone)/Buy") is not null)
            game.Tap("BuyoutNotice(Clone)/Buy");
        game.Run(1f);
        Assert.Equal((true, 100 - price), (Barge.isActive, InventoryHelper.CountOf("key")));
        Assert.Null(game.Find("BargeAway(Clone)"));
    }
}
