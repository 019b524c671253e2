using Shopvane.Engine;
using Shopvane.LocalServices;

namespace Shopvane.Bench;

/// <summary>Takes the player to the market from anywhere: past windows, through lessons, back from visits.</summary>
/// <param name="attempt">Runs a step, with a name for the notes. If it fails, another way is tried.</param>
internal sealed class WayHome(GameDriver game, Action<string, Action> attempt)
{
    private static readonly string[] WaysHome =
        ["Visit_HUD(Clone)/Home", "LittleFarm(Clone)/Home", "Placement_HUD(Clone)/Cancel", "Market_HUD(Clone)/Home", "Farm_HUD(Clone)/Market"];

    public void Go()
    {
        for (var tries = 0; tries < 20; tries++)
        {
            FollowLesson();
            CloseWindows();
            if (SuperMarket.Instance?.curDecorateMode == DecorateMode.Decorate)
                game.Strike(Key.Escape);
            else if (game.Find("Market_HUD(Clone)/BottomRight/Farm") is not null)
                return;
            else if (Array.Find(WaysHome, way => game.Find(way) is not null) is { } home)
                attempt(home, () => game.Tap(home));
            game.Run(3f);
        }
        throw new JourneyException("No way leads home");
    }

    public void CloseWindows()
    {
        for (var tries = 0; (WQUIManager.Instance!.AnyOpenDialogs() || Fold.Current is not null) && !FTUEManager.IsFTUEActive(); tries++)
        {
            if (tries > 25)
                throw new JourneyException($"{WQUIManager.Instance.GetOpenDialogs()[^1].Owner.Name} does not close");
            // Some prizes don't close with Escape: Space presses their button. A player who is asked for a first name has to give one.
            if (tries % 5 == 4)
                game.Type("Ann");
            game.Strike((tries % 5) switch { 3 => Key.Space, 4 => Key.Enter, _ => Key.Escape });
            game.Run(1f);
        }
    }

    /// <summary>Where the player is now.</summary>
    public static string Describe()
    {
        var dialogs = WQUIManager.Instance?.GetOpenDialogs().Select(static dialog => dialog.Owner.Name) ?? [];
        var (state, hud) = (WQGameStateManager.Instance?.CurrentState?.GetType().Name, WQUIManager.Instance?.CurrentHud.Alive()?.Owner.Name);
        return $"{state} with {hud}, before it {string.Join(", ", dialogs)}";
    }

    /// <summary>Does what the guide shows until the lesson is over.</summary>
    private void FollowLesson()
    {
        for (var tries = 0; FTUEManager.IsFTUEActive() || FTUENotifDialog.OffersNext; tries++)
        {
            if (tries > 60)
                throw new JourneyException($"The lesson {WQQuestManager.Instance?.runningQuest?.id} does not go on");
            if (FTUENotifDialog.OffersNext)
                game.TapAt(0f, 0f);
            else if (BouncyArrow.Target is { } wanted && BouncyArrow.IsBehindWindow(wanted) && WQUIManager.Instance!.TopWindow is { } inFront)
                attempt("closes what lies in front", () => PutAside(inFront));
            else if (ZaziZazu.Instance.Alive() is { } farm && farm.IsTeaching(ZaziZazuForceUseToolAction.Lesson))
                attempt("pairs two animals", () => game.Drag(farm.animalsParent.Children[0].Name, farm.animalsParent.Children[1].Name));
            else if (BouncyArrow.Target is not null)
                attempt("follows the arrow", () => JourneySteps.For(game)["tap-arrow"](""));
            else if (WQUIManager.Instance!.TopWindow is { } window)
                attempt("closes what the lesson waits for", () => PutAside(window));
            game.Run(1f);
        }
    }

    /// <summary>Closes a window with a button, as keys don't work during a lesson. Questions have no "Close"; their second answer is "No".</summary>
    private void PutAside(WQDialog window)
    {
        var button = Array.Find(["Close", "Second", "First"], name => game.Find($"{window.Owner.Name}/{name}") is not null);
        game.Tap($"{window.Owner.Name}/{button ?? "Close"}");
    }
}
