using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Goes where a player would go, and provides what a player needs.</summary>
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

    /// <summary>Waits until the game has started, closes what it shows first, and goes to the market.</summary>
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

    /// <summary>Cancels the placing of a thing, because nobody can go anywhere meanwhile.</summary>
    public void PutAside()
    {
        if (Game.Find("Placement_HUD(Clone)/Cancel") is not null)
            Game.Tap("Placement_HUD(Clone)/Cancel");
    }

    public void CloseWindows() => home.CloseWindows();

    public static int Count(string item) => InventoryHelper.CountOf(item) + InventoryHelper.Doobers!.GetCount(item);

    public static void Have(string item, int count) => InventoryHelper.SetItemMinimumTo("currency", item, count, "");

    /// <exception cref="JourneyException">The condition isn't met.</exception>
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
