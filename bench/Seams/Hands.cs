using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>A player's hands: they find their way, and what they need.</summary>
internal sealed class Hands
{
    private readonly WayHome home;

    public Hands(GameDriver game)
    {
        Game = game;
        Keeper = new Shopkeeper(game);
        home = new WayHome(game, static (_, act) => TryTo(act));
    }

    public GameDriver Game { get; }

    public Shopkeeper Keeper { get; }

    public static double SecondsToMidnight => (Clock.LocalNow.Date.AddDays(1) - Clock.LocalNow).TotalSeconds;

    /// <summary>At the start the player looks at what has happened meanwhile, and then stands in the market.</summary>
    public void Arrive()
    {
        Game.WaitFor(static () => WQStartupManager.Finished && MarketHud.Instance != null, "The game does not start", 60f);
        GoToTheMarket();
    }

    public void GoToTheMarket()
    {
        home.Go();
        Game.Run(1f);
    }

    public void GoToTheFarm()
    {
        if (OnTheFarm.IsThere && !WQGameManager.VisitMode)
        {
            home.CloseWindows();
            return;
        }
        home.Go();
        Game.Tap("Market_HUD(Clone)/BottomRight/Farm");
        Game.WaitFor("Farm_HUD(Clone)/Market", 30f);
        Game.Run(3f);
        home.CloseWindows();
    }

    /// <summary>Nobody goes anywhere with a thing in the hand.</summary>
    public void PutAside()
    {
        if (Game.Find("Placement_HUD(Clone)/Cancel") is not null)
            Game.Tap("Placement_HUD(Clone)/Cancel");
    }

    public void CloseWindows() => home.CloseWindows();

    public static int Count(string item) => InventoryHelper.CountOf(item) + InventoryHelper.Doobers!.GetCount(item);

    public static void Have(string item, int count) => InventoryHelper.SetItemMinimumTo("currency", item, count, "");

    /// <exception cref="JourneyException">When it isn't so.</exception>
    public static void Must(bool isSo, string complaint)
    {
        if (!isSo)
            throw new JourneyException(complaint);
    }

    private static void TryTo(Action act)
    {
        try
        {
            act();
        }
        catch (JourneyException)
        {
            // The way home is looked for again from where this has led.
        }
    }
}
