namespace Shopvane;

/// <summary>The market teaches one thing after another, each when the player has time for it.</summary>
public partial class SuperMarket
{
    /// <summary>Between two things that are new, the player tries the first.</summary>
    private const double LessonPause = 20.0;

    private static readonly PerRun<double> taughtAt = new(static () => double.NegativeInfinity);

    /// <summary>From the opening until the clouds have parted.</summary>
    private bool isLessonDue;

    /// <summary>One of the market's tutorial quests leads the player.</summary>
    public bool IsGuiding => _quest?.id is { } id && MarketGuideManager.IsQuestActived(id);

    /// <summary>The tutorial quest in progress; the next one waits for its end.</summary>
    [Runtime] public ProtoQuest? _quest;

    /// <summary>A feature begins its own tutorial quest, unless the player has done it.</summary>
    public static void Teach(string questId)
    {
        if (Instance == null || !MarketGuideManager.GetQuest(questId, out var quest))
            return;
        Instance._quest = FTUEManager.Latest = quest;
        MarketGuideManager.StartQuest(quest!);
    }

    /// <summary>Somebody teaches the player, or will at once.</summary>
    public bool IsTeaching => IsGuiding || NextLesson != null;

    /// <summary>A star has the stage: lessons wait until she has gone.</summary>
    private ProtoQuest? NextLesson
    {
        get
        {
            if (MarketStarNpcBuyer.instance.Alive() != null || MarketGuideManager.GetUnConmletedQuest() is not { } next)
                return null;
            return next.id == "QST_FTUE_SuperMarket_RobotEnd" && (SuperMarketMgr.Instance.RobotAlreadyBuy || !InSupermarket) ? null : next;
        }
    }

    /// <summary>Starts the market's tutorial quests one after another.</summary>
    [Callable]
    private IEnumerator AdvanceQuest()
    {
        // The first words are not for the clouds or the dressing room, and the first customers wait for them.
        isLessonDue = NextLesson != null;
        while (LoadingScreen.IsThere || QXCharactor.Instance != null || CloudTransition.Instance?.IsPlaying == true)
            yield return null;
        isLessonDue = false;
        while (true)
        {
            var isTaught = _quest != null && !MarketGuideManager.IsQuestCompleted(_quest);
            if (isTaught || FTUENotifDialog.IsShown)
                taughtAt.Value = Clock.RealTime;
            if (isTaught || !ProcessQuest())
                yield return null;
        }
    }

    /// <summary>For what is new: the shop runs, nobody famous is on the way, and the player has a quiet moment.</summary>
    private bool HasTimeToLearn => Attention.IsQuiet && Clock.RealTime - taughtAt.Value >= LessonPause
        && MarketStarNpcManager.Instance is not { curRuning: true } && !shelfList.Exists(static shelf => shelf.NeedsHands);

    private bool ProcessQuest()
    {
        _quest = NextLesson;
        if (_quest == null)
        {
            // The farm's lessons hold the player's hands themselves.
            if (InSupermarket && Lessons.IsOnRails())
                FTUEManager.SetOnRails(false);
            return false;
        }
        FTUEManager.Latest = _quest;
        // It ran when the game was closed and goes on since the start. Perhaps it waits for the player to close something.
        if (WQActionManager.Instance?.HasActiveSequence(_quest.onStartActionSequence) == true)
            return true;
        if (MarketGuideManager.QuestState(_quest.id!) == ProtoQuestState.Idle)
        {
            // Nobody talks over a star, a rush hour or a celebration, nor to somebody who is elsewhere.
            if (!MarketHud.showAllDoober
                || mode == MarketMode.Burst
                || MarketStarNpcManager.isStarNpcInMarket
                || MarketHud.Instance.Alive()?.HasLevelNews == true
                || _quest.requirements is not null && !HasTimeToLearn)
            {
                _quest = null;
                return false;
            }
            MarketGuideManager.StartQuest(_quest);
        }
        else
            // What it showed must stand there again.
            WQQuestManager.Instance!.RunStartActions(_quest);
        FTUEManager.SetOnRails(true);
        return true;
    }
}
