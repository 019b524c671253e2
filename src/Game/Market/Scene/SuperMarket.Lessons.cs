namespace Shopvane;

/// <summary>The market teaches one thing after another, each when the player has time for it.</summary>
public partial class SuperMarket
{
    /// <summary>Seconds between two lessons, in which the player can try the first.</summary>
    private const double LessonPause = 20.0;

    private static readonly PerRun<double> taughtAt = new(static () => double.NegativeInfinity);

    /// <summary>Whether a lesson is about to begin: it only waits until it can be seen, or until the last steps of the one before are over.</summary>
    private bool isLessonDue;

    /// <summary>The tutorial quest in progress; the next one waits for its end.</summary>
    [Runtime] public ProtoQuest? _quest;

    /// <summary>Whether one of the market's tutorial quests is leading the player.</summary>
    public bool IsGuiding => _quest?.id is { } id && MarketGuideManager.IsQuestActived(id);

    /// <summary>The next lesson. Null when there is none, or while a star is in the market.</summary>
    private ProtoQuest? NextLesson
    {
        get
        {
            if (MarketStarNpcBuyer.instance.Alive() != null || MarketGuideManager.GetUnConmletedQuest() is not { } next)
                return null;
            return next.id == "QST_FTUE_SuperMarket_RobotEnd" && (SuperMarketMgr.Instance.RobotAlreadyBuy || !InSupermarket) ? null : next;
        }
    }

    /// <summary>Whether the player has time for something new: the last lesson was a while ago, no star is on her way, and no shelf needs the player.</summary>
    private bool HasTimeToLearn => Attention.IsPlayerIdle && Clock.RealTime - taughtAt.Value >= LessonPause
        && MarketStarNpcManager.Instance is not { curRuning: true } && !shelfList.Exists(static shelf => shelf.NeedsHands);

    /// <summary>Starts the tutorial quest of a feature, unless the player has done it.</summary>
    public static void Teach(string questId)
    {
        if (Instance == null || !MarketGuideManager.GetQuest(questId, out var quest))
            return;
        Instance._quest = FTUEManager.Latest = quest;
        MarketGuideManager.StartQuest(quest!);
    }

    /// <summary>Starts the market's tutorial quests one after another.</summary>
    [Callable]
    private IEnumerator AdvanceQuest()
    {
        // The first lesson must not begin behind clouds, a window or the menu, in the dressing room or on the farm, and the first customers wait for it.
        isLessonDue = NextLesson is { requirements: null };
        while (LoadingScreen.IsThere || QXCharactor.Instance != null || CloudTransition.IsSeen || !MarketHud.showAllDoober
            || isLessonDue && Attention.IsCovered)
            yield return null;
        while (true)
        {
            // The last steps of a lesson let the player go. The next one begins after them, or it couldn't hold the player.
            isLessonDue = MarketGuideManager.IsQuestCompleted(_quest) && WQActionManager.Instance?.CountRemaining(_quest?.id ?? "") > 0;
            var isTaught = isLessonDue || IsGuiding;
            if (isTaught || FTUENotifDialog.IsShown)
                taughtAt.Value = Clock.RealTime;
            if (!isTaught)
                ProcessQuest();
            yield return null;
        }
    }

    private void ProcessQuest()
    {
        _quest = NextLesson;
        if (_quest == null)
            return;
        FTUEManager.Latest = _quest;
        // The lesson was running when the game was closed, and has gone on since the start. It may be waiting for the player to close something.
        if (WQActionManager.Instance?.HasActiveSequence(_quest.onStartActionSequence) == true)
            return;
        if (MarketGuideManager.QuestState(_quest.id!) == ProtoQuestState.Idle)
        {
            // No lesson begins during a star's visit, a rush hour or a celebration, while a window is open, or while the player is elsewhere.
            if (!MarketHud.showAllDoober
                || mode == MarketMode.Burst
                || MarketStarNpcManager.isStarNpcInMarket
                || MarketHud.Instance.Alive() is { HasLevelNews: true }
                || Attention.IsCovered
                || _quest.requirements is not null && !HasTimeToLearn)
            {
                _quest = null;
                return;
            }
            MarketGuideManager.StartQuest(_quest);
        }
        else
            // Shows again what the lesson had on the screen.
            WQQuestManager.Instance!.RunStartActions(_quest);
        FTUEManager.SetOnRails(true);
    }
}
