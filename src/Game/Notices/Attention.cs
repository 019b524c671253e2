namespace Shopvane;

/// <summary>
/// Whether the player has eyes for something that comes by itself. Everybody who shows such a thing asks here: so one comes at a time,
/// with a rest between two, and none into the player's work.
/// </summary>
public class Attention : Component
{
    /// <summary>Between two things that come by themselves.</summary>
    public const float Pause = 5f;

    private const float Breath = 0.5f;

    /// <summary>Between two pieces of news: whoever has read one wants to play first.</summary>
    public const float NewsPause = 20f;

    /// <summary>Nobody is greeted with an offer, or with news.</summary>
    public const float SecondsBeforeOffers = 60f;

    /// <summary>So long after a touch the player is still at it, and so long the next one is likely: he goes from field to field.</summary>
    private const float HandsRest = 2.5f, NextTouch = 1.5f;

    private static readonly PerRun<double> lastTaken = new(static () => double.NegativeInfinity), lastTouch = new(static () => double.NegativeInfinity),
        lastNews = new(static () => double.NegativeInfinity);

    private static readonly PerRun<Queue<Action>> waiting = new(static () => []);

    /// <summary>For news, offers and all that has time: nothing has wanted to be read for a moment, nobody teaches, and the hands rest.</summary>
    public static bool IsFree => IsQuiet && !IsElsewhere;

    /// <summary>For whoever begins to teach: the player neither reads nor does anything.</summary>
    public static bool IsQuiet => HasRested && !AreHandsFull && Clock.RealTime - lastTouch.Value >= HandsRest;

    /// <summary>For presents, which also come between two lessons: nothing has wanted to be read for a moment.</summary>
    public static bool HasRested => !IsScreenTaken && Clock.RealTime - lastTaken.Value >= Pause;

    /// <summary>For what must be seen soon, such as a new level: the player has just seen where he is.</summary>
    public static bool IsClear => !IsScreenTaken && Clock.RealTime - lastTaken.Value >= Breath && !AreHandsFull && !HoldsBuilding;

    /// <summary>
    /// What opens now would be hit by accident, end a sweep over the fields, cover the box of a shelf or a field,
    /// or put away a tool that is out.
    /// </summary>
    public static bool AreHandsFull =>
        Pointer.IsDown
        || Clock.RealTime - lastTouch.Value < NextTouch
        || MarketShelf.IsMenuOpen
        || PickWindowManager.Instance.Alive()?.IsPickWindowOpen() == true
        || ToolInteractController.Instance.Alive()?.IsInteracting == true;

    /// <summary>Something else can be seen or heard that wants to be taken in.</summary>
    public static bool IsScreenTaken =>
        IsCovered || WQToaster.ActiveToaster.Alive()?.Get<StarNpcIncommingShow>() != null
        || MarketHud.showAllDoober && SuperMarket.Instance.Alive() != null && (SuperMarket.Mode() == MarketMode.Burst || MarketStarNpcBuyer.HasStage);

    /// <summary>By a window, a menu, somebody who speaks, clouds or the celebration of a level.</summary>
    public static bool IsCovered =>
        WQUIManager.Instance is { HasOpenWindow: true } || Fold.Current != null || FTUENotifDialog.IsShown || CloudTransition.IsSeen
        || MarketHud.Instance.Alive()?.LevelUpShow is { Owner.ActiveInHierarchy: true };

    /// <summary>Something hangs in the player's hand and waits for its place.</summary>
    public static bool HoldsBuilding => WQGameStateManager.Instance.Alive()?.CurrentState is MoveState;

    /// <summary>In a lesson, on a visit, with a building in the hand, or with new land.</summary>
    private static bool IsElsewhere =>
        WQGameManager.VisitMode || Lessons.IsFTUEActive() || WQActionManager.Instance is { IsTeachingHere: true }
        || HoldsBuilding || HighlightAvailableExpansions.AreVisitsBlocked();

    /// <summary>Shows something as soon as the player has eyes for it, one after another.</summary>
    public static void WhenFree(Action show) => waiting.Value.Enqueue(show);

    public override void Update()
    {
        if (Pointer.IsDown)
            lastTouch.Value = Clock.RealTime;
        if (IsScreenTaken)
            lastTaken.Value = Clock.RealTime;
        // Whoever has just arrived came for something.
        if (CloudTransition.Instance?.IsPlaying == true)
            lastNews.Value = Clock.RealTime;
        if (waiting.Value.Count == 0 || !IsFree || Clock.RealTime - lastNews.Value < NewsPause)
            return;
        lastNews.Value = Clock.RealTime;
        waiting.Value.Dequeue()();
    }
}
