using Shopvane.LocalServices;

namespace Shopvane.DebuggingTests;

/// <summary>A scripted player closes windows that came by themselves, but not those that the test opened.</summary>
public sealed class UncalledWindowTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ScriptedPlayerClosesPopupsButNotWindowsTheTestOpened()
    {
        // Nothing opens by itself while there are empty shelves. The second window waits until the first has closed.
        FullMarket.Stock();
        Attention.WhenFree(static () => Open("first"));
        Attention.WhenFree(static () => Open("second"));
        game.WaitFor("GenericDialog(Clone)", 30f);
        game.Run(1f);
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.WaitFor("StoreHousePanel(Clone)");
        game.Strike(Key.Escape);
        game.Run(20f);

        game.Tap("Market_HUD(Clone)/Storehouse");
        game.WaitFor("StoreHousePanel(Clone)");
        game.Strike(Key.Escape);
        game.Run(2f);
        Open("own");
        Assert.Throws<JourneyException>(() => game.Tap("Market_HUD(Clone)/Storehouse"));
        Assert.NotNull(game.Find("GenericDialog(Clone)"));
    }

    private static void Open(string title) => WQGenericDialog.Open(title, "", "OK", null);
}
