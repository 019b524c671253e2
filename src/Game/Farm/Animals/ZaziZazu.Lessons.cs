namespace Shopvane;

/// <summary>The lessons of the little farm follow one another while it is open.</summary>
public sealed partial class ZaziZazu
{
    public const string LastLesson = "QST_FTUE_Rangeland_06";

    private Routine? lessons;

    /// <summary>The lesson that runs now.</summary>
    public ProtoQuest? _quest { get; private set; }

    /// <summary>Whether the player has completed a quest, and so needs no lesson on where quests are.</summary>
    private static bool KnowsQuests =>
        WQProtoDatabase.All<ProtoQuest>().Any(static quest => quest.runtimeState == ProtoQuestState.Complete && !quest.id.Contains("FTUE_"));

    /// <summary>Whether two animals look for a mate.</summary>
    public bool HasPair => animalsParent.GetAllInChildren<ZaziZazuAnimals>().Count(static animal => animal.state == ZaziZazuAnimalsState.mood) > 1;

    public bool IsTeaching(string lesson) => _quest?.id == lesson;

    private IEnumerator AdvanceQuest()
    {
        if (ZaziZazuGuideManager.GetUnConmletedQuest() is null)
            yield break;
        while (ZaziZazuGuideManager.GetUnConmletedQuest() is { } next)
        {
            _quest = next;
            foreach (var animal in animalsParent.GetAllInChildren<ZaziZazuAnimals>())
                animal.PrepareLesson(next.id);
            if (next.runtimeState == ProtoQuestState.Idle)
                ZaziZazuGuideManager.StartQuest(next);
            else
                WQQuestManager.Instance!.RunStartActions(next);
            FTUEManager.SetOnRails(true);
            while (next.runtimeState != ProtoQuestState.Complete)
                yield return null;
        }
        _quest = null;
        BouncyArrow.AttachArrow(BackHomeDown, ArrowDirection.Down, 0f, 0f);
    }

    /// <summary>Stops the running lesson. It begins anew when the player comes back, unless only the pause after it was left.</summary>
    private void BreakOffLesson()
    {
        lessons?.Stop();
        if (_quest is not { } lesson)
            return;
        var isLearnt = lesson.onStartActionSequence?.cur_Action is WaitAction || IsTeaching(ZaziZazuForceUseToolAction.Lesson) && newAnimal != null;
        WQActionManager.Instance?.RemoveSequence(lesson.onStartActionSequence);
        if (isLearnt)
            ZaziZazuGuideManager.CompleteQuest(lesson);
        FTUENotifDialog.HideDialog();
        FTUEManager.SetOnRails(false);
    }

    /// <summary>Starts the last lesson, which shows one more thing on the big farm.</summary>
    private static void StartLastLesson()
    {
        if (WQGameManager.VisitMode || OnTheFarm.IsFar || ZaziZazuGuideManager.GetUnConmletedQuest() is not null)
            return;
        if (ZaziZazuGuideManager.GetQuest(LastLesson, out var quest)
            && quest!.runtimeState == ProtoQuestState.Idle
            && WQQuestManager.Instance is { } quests)
            quests.StartRoutine(StartLater(quest));

        static IEnumerator StartLater(ProtoQuest quest)
        {
            yield return Wait.Seconds(2f);
            WQEngineNotifications.RaiseViewChristmasTree();
            WQEngineNotifications.RaiseViewChristmasSnow();
            if (!KnowsQuests)
                ZaziZazuGuideManager.StartQuest(quest);
        }
    }
}
