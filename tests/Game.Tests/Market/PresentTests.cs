using Shopvane.LocalServices;

namespace Shopvane.MarketTests;

/// <summary>The little presents that some customers carry.</summary>
public sealed class PresentTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void APresentOfCoinsIsWorthATapAtAnyLevel()
    {
        JourneySteps.All["level"]("30");
        MarketNpcBuyer? customer = null;
        game.WaitFor(() => (customer = SceneObject.FindAll<MarketNpcBuyer>().FirstOrDefault()) != null, "No customer comes", 60f);
        customer!.itemDooberRate = [1_000_000, 0, 0, 0, 0, 0, 0];
        customer.ShowClickBubble();
        game.WaitFor(() => customer.HasPresent, "The customer carries nothing", 20f);
        var coins = InventoryHelper.CountOf("coin");
        customer.OnBubbleClicked();
        Assert.InRange(InventoryHelper.CountOf("coin") - coins, 100, 1000);
    }
}
