using Shopvane.LocalServices;

namespace Shopvane.MerchantsTests;

public sealed class MerchantMeetingTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void AMerchantIntroducesHerselfOnceAndThenOpensHerOffers()
    {
        var steps = JourneySteps.For(game);
        steps["close-dialogs"]("");
        steps["level"]("25");
        game.GoToTheFarm();
        InventoryHelper.SetFlag("VintnerBoard_01_Met", 0);

        var vivienne = MerchantBehavior.GetInstanceById("VintnerBoard_01")!;
        vivienne.OnTouch(new WQTapEvent(null));
        game.Run(0.5f);
        Assert.Equal("Vivienne's table", game.Text("PickWindowFirstTime(Clone)/Name"));
        Assert.Null(game.Find("VintnerBoard(Clone)"));
        // Closing the introduction counts as having met her.
        PickWindowManager.Instance!.ShutdownPickWindow();
        vivienne.OnTouch(new WQTapEvent(null));
        game.WaitFor("VintnerBoard(Clone)");
        steps["close-dialogs"]("");

        InventoryHelper.SetFlag("VintnerBoard_01_Met", 0);
        game.Run(1f);
        vivienne.OnTouch(new WQTapEvent(null));
        game.Run(0.5f);
        game.Tap("PickWindowFirstTime(Clone)/Go");
        game.WaitFor("VintnerBoard(Clone)");
        Assert.Null(game.Find("PickWindowFirstTime(Clone)"));

        steps["close-dialogs"]("");
        game.Run(1f);
        vivienne.OnTouch(new WQTapEvent(null));
        game.Run(0.5f);
        Assert.Null(game.Find("PickWindowFirstTime(Clone)"));
        steps["close-dialogs"]("");
    }
}
