/*
 * Runs hand-made quests through the quest manager and checks their states, saving, requirements,
 * expiry and progress. A test usually builds quests, hands them to QuestWorld.Start, subscribes to
 * events and calls Load, which raises the signals that a loaded game gives. It then raises quest
 * events or lets frames pass, and reads the state and progress from the quest objects. Frames must
 * pass before most state changes can be seen.
 */
using static Shopvane.Tests.QuestWorld;

namespace Shopvane.QuestsTests;

public sealed class QuestEngineTests : GameTest
{
    /// <summary>
    /// The registered isOpen function reads this at each call, so a test can change the
    /// requirement's answer while the quests are running.
    /// </summary>
    private static bool InventoryIsOpen { get; set; }

    [Fact]
    public void CompletingAQuestStartsTheNextAndPaysOnce()
    {
        // Second names First as its predecessor, so it has to stay idle until First is complete.
        var (first, second) = (Quest("First", amount: 2), Quest("Second", "First"));
        var quests = QuestWorld.Start(first, second);
        var paid = new List<string>();
        // Subscribed before loading, so that no payment is missed. Each entry holds the quest and
        // the first reward's amount.
        WQQuestManager.RewardGrant += (quest, rewards) => paid.Add($"{quest.id} {rewards[0].amount}");
        Load();
        Assert.Equal((ProtoQuestState.Active, ProtoQuestState.Idle), (first.runtimeState, second.runtimeState));
        Assert.Equal((0, 1, 2), (first.questLineIndex, second.questLineIndex, second.questLineCount));

        QuestHooks.RaiseGenericQuestEvent("Milk");
        // Bread isn't what the task asks for, so only the Milk before it counts.
        QuestHooks.RaiseGenericQuestEvent("Bread");
        Assert.Equal(1, first.tasks[0].runtimeProgress);
        QuestHooks.RaiseGenericQuestEvent("Milk");
        // The third Milk goes beyond the goal of 2 and must not raise the progress to 3.
        QuestHooks.RaiseGenericQuestEvent("Milk");
        Assert.Equal(2, first.tasks[0].runtimeProgress);

        // Without a dialog template, showing the dialog closes it at once, and the next quest begins by itself.
        quests.ShowDialog(first, null);
        Frames(2);
        Assert.Equal((ProtoQuestState.Complete, ProtoQuestState.Active), (first.runtimeState, second.runtimeState));
        // The Milk raised while Second was idle must not count for it.
        Assert.Equal(0, second.tasks[0].runtimeProgress);
        // Showing the dialog of a finished quest once more must not pay again, so the list keeps
        // its single entry.
        quests.ShowDialog(first, null);
        Assert.Equal(["First 5"], paid);
        Assert.Empty(Errors);
    }

    [Fact]
    public void QuestProgressIsSavedAndADamagedRecordResetsOnlyThatQuest()
    {
        var quests = QuestWorld.Start(Quest("Done"), Quest("Running", amount: 5), Quest("Damaged", amount: 5));
        Load();
        QuestHooks.RaiseGenericQuestEvent("Milk");
        quests.CompleteQuest(quests.GetQuest("Done")!, shouldGrantRewards: true);
        quests.PrioritizeQuest(quests.GetQuest("Running")!);
        // Writing the data to text and reading it back gives the second game only what a save can
        // hold, not the live objects.
        var saved = Json.ReadMap(Json.Write(quests.GetBlobDataToSave()))!;
        ((OrderedMap)saved["st"]!)["Damaged"] = new OrderedMap { ["s"] = "much", ["t"] = new OrderedMap(), ["v"] = "-" };

        App.Begin();
        var later = QuestWorld.Start(Quest("Done"), Quest("Running", amount: 5), Quest("Damaged", amount: 5), Quest("New"));
        Frames();
        // Restoring comes before Load, so the quests begin from the saved record. They are new
        // objects, and the progress of 1 found below can only come from the save.
        later.RestoreFromBlobData(saved);
        Load();
        Assert.True(WQQuestManager.isQuestCompleted("Done"));
        Assert.Equal((ProtoQuestState.Active, 1), (later.GetState("Running"), later.GetQuest("Running")!.tasks[0].runtimeProgress));
        // Shows that a restored task still listens to events, and doesn't merely display its old
        // number.
        QuestHooks.RaiseGenericQuestEvent("Milk");
        Assert.Equal(2, later.GetQuest("Running")!.tasks[0].runtimeProgress);
        Frames(8);
        // The damaged quest ends up like one that the save has never heard of: active from the
        // beginning.
        Assert.Equal((ProtoQuestState.Active, ProtoQuestState.Active), (later.GetState("Damaged"), later.GetState("New")));
        Assert.Contains("Running", later.GetVisibleQuests().Select(quest => quest.id));
        Assert.Empty(Errors);
    }

    [Fact]
    public void UnmetOrFaultyRequirementsPauseOnlyTheirOwnQuest()
    {
        ProtoExpression.RegisterFunction("isOpen", "", _ => InventoryIsOpen);
        var resting = Quest("Resting", requirements: "0 isOpen ()", amount: 3);
        var broken = Quest("Broken", requirements: "0 noSuchFunction ()");
        var last = Quest("Last");
        QuestWorld.Start(resting, broken, last);
        // The requirement has to hold at first, so that Resting becomes active and counts one Milk
        // before it is paused.
        InventoryIsOpen = true;
        Load();
        QuestHooks.RaiseGenericQuestEvent("Milk");
        InventoryIsOpen = false;
        Frames(8);
        Assert.Equal((ProtoQuestState.Idle, 1), (resting.runtimeState, resting.tasks[0].runtimeProgress));
        // Raised while the quest rests. The progress must still be 1 after it resumes, so a paused
        // quest keeps what it has but gains nothing.
        QuestHooks.RaiseGenericQuestEvent("Milk");
        InventoryIsOpen = true;
        Frames(8);
        Assert.Equal((ProtoQuestState.Active, 1), (resting.runtimeState, resting.tasks[0].runtimeProgress));
        // Broken calls a function that isn't registered and stays idle. Last comes after it in the
        // list and must start all the same.
        Assert.Equal((ProtoQuestState.Idle, ProtoQuestState.Active), (broken.runtimeState, last.runtimeState));
    }

    /// <summary>
    /// A duration of 0 sets no limit here. 100 seconds lie within the last day of 86400, 200000 do
    /// not. With -1 the end date decides: 50 seconds ahead is valid and in the last day, 50 seconds
    /// ago is expired.
    /// </summary>
    [Theory]
    [InlineData(0, null, true, false, false)]
    [InlineData(100, null, true, false, true)]
    [InlineData(200000, null, true, false, false)]
    [InlineData(-1, 50L, true, false, true)]
    [InlineData(-1, -50L, false, true, false)]
    public void QuestExpiryFollowsItsDurationOrEndDate(int duration, long? finishIn, bool isValid, bool isExpired, bool isLastDay)
    {
        var now = WQTime.CurrentUnix();
        var quest = Quest("Timed");
        quest.durationSeconds = duration;
        // The quest never runs in this test, so its start time is set by hand.
        quest.runtimeStartTime = now;
        quest.finishBy = finishIn is { } seconds ? new ProtoExpression { rpnStream = [$"{now + seconds}"] } : null;
        Assert.Equal((isValid, isExpired, isLastDay), (quest.timeValid(), quest.expired(), quest.almostExpired()));
    }

    [Fact]
    public void TimedQuestExpiresRelativeToItsStart()
    {
        var quest = Quest("Timed", amount: 5);
        quest.durationSeconds = 100;
        QuestWorld.Start(quest);
        Load();
        Frames(8);
        // The test sets no start time, so the one read here comes from starting the quest.
        Assert.Equal((ProtoQuestState.Active, quest.runtimeStartTime + 100), (quest.runtimeState, quest.expires()));
    }

    [Fact]
    public void LastDayOfAQuestIsAnnouncedWithoutOpeningItsWindow()
    {
        var quest = Quest("Timed", amount: 5);
        // With a duration of -1 the end date counts; 100 seconds ahead is within the last day.
        quest.durationSeconds = -1;
        quest.finishBy = new ProtoExpression { rpnStream = [$"{WQTime.CurrentUnix() + 100}"] };
        QuestWorld.Start(quest);
        var news = new List<WQQuestEventType>();
        WQEngineNotifications.QuestEvent += (_, type) => news.Add(type);
        Load();
        Frames(8);
        // Opening the quest's window would have cleared this news.
        Assert.Equal(WQQuestEventType.EXPIRING, news[^1]);
    }

    /// <summary>
    /// Progress stops at the goal: 8 + 5 gives 10, not 13. Without history a step away from the
    /// goal is ignored, so 8 - 3 stays 8. A negative goal mirrors this: 0 - 8 stops at -5, and 0 +
    /// 3 stays 0. With history the change applies to the uncapped number: 500 - 450 gives 50, while
    /// 500 - 10 is 490 and is capped to 100.
    /// </summary>
    [Theory]
    [InlineData(10, false, 8, 5, 10)]
    [InlineData(10, false, 8, -3, 8)]
    [InlineData(-5, false, 0, -8, -5)]
    [InlineData(-5, false, 0, 3, 0)]
    [InlineData(100, true, 500, -450, 50)]
    [InlineData(100, true, 500, -10, 100)]
    public void TaskProgressIsCappedAtItsGoal(int amount, bool history, int before, int added, int after)
    {
        var quest = Quest("Count", amount: amount);
        var quests = QuestWorld.Start(quest);
        Load();
        (quest.tasks[0].history, quest.tasks[0].runtimeProgress) = (history, before);
        // The values above are set after Load, so starting the quest can't overwrite them.
        quests.AddProgress(quest.tasks[0], added);
        Assert.Equal(after, quest.tasks[0].runtimeProgress);
    }

    /// <summary>
    /// Call this after QuestWorld.Start and after subscribing to anything that must be heard from
    /// the start. Frames pass before the two signals, so that new objects can begin, and after
    /// them, so that the quests can react.
    /// </summary>
    private void Load()
    {
        Frames();
        WQEngineNotifications.RaiseGameDidLoad();
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();
        Frames();
    }
}
