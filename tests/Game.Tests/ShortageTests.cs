/*
 * Raises a shortage of gems while another window is open, then buys an offer and checks the new
 * balance.
 */
namespace Shopvane.Tests;

/// <summary>Something costs more gems than the player has.</summary>
public sealed class ShortageTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void WhoLacksGemsIsOfferedEnoughOfThemAndGetsWhatIsPaidFor()
    {
        var (held, price) = (InventoryHelper.CountOf("key"), 700);
        var profile = WQUIManager.Instance!.OpenDialogByName("ui/dialogs/About");
        game.Run(1f);
        var wasOpen = false;
        // The callback notes whether the About window still exists when it is called, so it must
        // run before the windows are closed.
        WQEngineNotifications.RaiseNeedMorePremiumCurrency("test", "", price, () => wasOpen = profile != null, true, "key");
        game.WaitFor("OutOfCurrency(Clone)");
        game.Run(1f);
        Assert.True(wasOpen, "The caller gives up before its windows close");
        Assert.Null(game.Find("About(Clone)"));
        var offers = IAPManager.GetRecommendPackages("key", price).ConvertAll(static package => IAPManager.AmountOf(package, "key"));
        Assert.Equal(3, offers.Count);
        // At least one of the three offers has to cover the price.
        Assert.Contains(offers, amount => amount >= price);

        game.Tap("OutOfCurrency(Clone)/Cards/Two/Buy");
        game.Tap("Payment(Clone)/Pay");
        game.Run(2f);
        // Card "Two" stands for the second offer, so exactly offers[1] is added to what the player
        // held.
        Assert.Equal(held + offers[1], InventoryHelper.CountOf("key"));
        Assert.Null(game.Find("OutOfCurrency(Clone)"));
        Assert.Empty(game.TakeErrors());
    }
}
