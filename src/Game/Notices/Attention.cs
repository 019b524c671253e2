namespace Shopvane;

/// <summary>
/// Tells whether the player has time for something that comes by itself. Everything of that kind asks here, so that one thing comes at a time, with a
/// pause between two, and none interrupts the player's work. Only what <see cref="MarketHud"/> opens as the player arrives comes at once.
/// </summary>
public class Attention : Component
{
    /// <summary>Seconds between two things that come by themselves.</summary>
    public const float Pause = 5f;

    private const float Breath = 0.5f;

    /// <summary>Seconds between two pieces of news, as a player who has read one wants to play first.</summary>
    public const float NewsPause = 20f;

    /// <summary>
    /// Seconds after a touch until the player's hands rest, and those within which the next touch is likely, as when the player goes from field to field.
    /// </summary>
    private const float HandsRest = 2.5f, NextTouch = 1.5f;

    /// <summary>Seconds without touch, key or move of the mouse until the view may move by itself. Before that, a click could hit something else.</summary>
    private const float ViewRest = 4f;

    /// <summary>Seconds for which the view stays where the player was led, also after the windows there.</summary>
    private const float ViewStay = 30f;

    /// <summary>Seconds after an arrival in which empty shelves come first. No longer, as some players leave one empty.</summary>
    private const float ShelfRound = 45f;

    private static readonly PerRun<double> lastTaken = new(static () => double.NegativeInfinity), lastTouch = new(static () => double.NegativeInfinity),
        lastNews = new(static () => double.NegativeInfinity), arrived = new(static () => double.NegativeInfinity),
        lastUse = new(static () => double.NegativeInfinity), lastLed = new(static () => double.NegativeInfinity);

    private static readonly PerGame<Queue<Action>> waiting = new(static () => []);

    /// <summary>
    /// For news, offers and everything that can wait: for a moment there was nothing to read, no lesson is running, and the player's hands rest.
    /// </summary>
    public static bool IsFree => IsPlayerIdle && !IsElsewhere && !IsOnShelfRound;

    /// <summary>Whether the player has just come to the market, and can still fill shelves. Until then, nothing else should ask for anything.</summary>
    public static bool IsOnShelfRound => Clock.RealTime - arrived.Value < ShelfRound && MarketHud.showAllDoober && !Lessons.IsOnRails()
        && SuperMarket.Instance.Alive()?.shelfList.Exists(static shelf => shelf.NeedsHands) == true;

    /// <summary>For the start of a lesson: the player is neither reading nor doing anything.</summary>
    public static bool IsPlayerIdle => HasScreenRested && !AreHandsFull && Clock.RealTime - lastTouch.Value >= HandsRest;

    /// <summary>For presents, which may also come between two lessons: for a moment there was nothing to read.</summary>
    public static bool HasScreenRested => !IsScreenTaken && Clock.RealTime - lastTaken.Value >= Pause;

    /// <summary>For what must be seen soon, such as a new level: the screen is free, and has been for an instant.</summary>
    public static bool CanInterrupt => !IsScreenTaken && Clock.RealTime - lastTaken.Value >= Breath && !AreHandsFull && !HoldsBuilding;

    /// <summary>
    /// For moves of the view that no click has asked for, and that can wait: somebody speaks, a lesson allows nothing else, or the player rests and wasn't
    /// just led somewhere.
    /// </summary>
    public static bool CanMoveView =>
        FTUENotifDialog.IsShown || Lessons.IsFTUEActive()
        || !IsCovered && !AreHandsFull && !HoldsBuilding && Clock.RealTime - lastUse.Value >= ViewRest && Clock.RealTime - lastLed.Value >= ViewStay;

    /// <summary>
    /// Whether something that opens now would be hit by accident, end a sweep over the fields, cover the menu of a shelf or a field, or put away a tool.
    /// </summary>
    public static bool AreHandsFull =>
        Pointer.IsDown
        || Clock.RealTime - lastTouch.Value < NextTouch
        || MarketShelf.IsMenuOpen
        || PickWindowManager.Instance.Alive()?.IsPickWindowOpen() == true
        || ToolInteractController.Instance.Alive()?.IsInteracting == true;

    /// <summary>Whether something else is there that the player has to see or hear.</summary>
    public static bool IsScreenTaken =>
        IsCovered || WQToaster.ActiveToaster.Alive()?.Get<StarNpcIncommingShow>() != null
        || MarketHud.showAllDoober && SuperMarket.Instance.Alive() != null && (SuperMarket.Mode() == MarketMode.Burst || MarketStarNpcBuyer.HasStage);

    /// <summary>Whether a window, a menu, somebody who speaks, clouds or the celebration of a level cover the screen.</summary>
    public static bool IsCovered =>
        WQUIManager.Instance is { HasOpenWindow: true } || Fold.Current != null || FTUENotifDialog.IsShown || CloudTransition.IsSeen
        || MarketHud.Instance.Alive()?.LevelUpShow is { Owner.ActiveInHierarchy: true };

    /// <summary>Whether the player is just placing something.</summary>
    public static bool HoldsBuilding => WQGameStateManager.Instance.Alive()?.CurrentState is MoveState;

    /// <summary>Whether the player is in a lesson, on a visit, placing something, or busy with new land.</summary>
    public static bool IsElsewhere =>
        WQGameManager.VisitMode || Lessons.IsFTUEActive() || WQActionManager.Instance is { IsTeachingHere: true }
        || HoldsBuilding || HighlightAvailableExpansions.AreVisitsBlocked();

    /// <summary>Notes that the player was just led to something.</summary>
    public static void NoteLead() => lastLed.Value = Clock.RealTime;

    /// <summary>Shows something as soon as the player has time for it. Several things come one after another.</summary>
    public static void WhenFree(Action show) => waiting.Value.Enqueue(show);

    public override void Update()
    {
        if (Pointer.WasDown)
            lastTouch.Value = Clock.RealTime;
        if (Pointer.IsUsed)
            lastUse.Value = Clock.RealTime;
        if (IsScreenTaken)
        {
            lastTaken.Value = Clock.RealTime;
            // The time in a window doesn't count.
            if (Clock.RealTime - lastLed.Value < ViewStay)
                NoteLead();
        }
        // A player who has just arrived came for something, so news has to wait.
        if (CloudTransition.Instance?.IsPlaying == true)
            lastNews.Value = arrived.Value = Clock.RealTime;
        if (LoadingScreen.IsThere || MarketOfflineRewards.instance.Alive() != null)
            arrived.Value = Clock.RealTime;
        if (waiting.Value.Count == 0 || !IsFree || Clock.RealTime - lastNews.Value < NewsPause)
            return;
        lastNews.Value = Clock.RealTime;
        waiting.Value.Dequeue()();
    }
}
