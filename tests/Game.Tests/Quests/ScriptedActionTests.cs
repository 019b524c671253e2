/*
 * Gives short lists of actions to WQActionManager and checks which of them ran, and in what order.
 * Tell raises a generic event whose word ends up in the told list, and Wait puts time between the
 * words. Nothing runs until the world has reported that its entities are loaded, so each test has
 * to raise that signal.
 */
namespace Shopvane.QuestsTests;

/// <summary>Scripted actions run one after another; those that don't block run side by side.</summary>
public sealed class ScriptedActionTests : GameTest
{
    private readonly WQActionManager manager;
    private readonly List<string> told = [];

    public ScriptedActionTests()
    {
        manager = new SceneObject("Managers").Add<WQActionManager>();
        QuestHooks.GenericEvent += told.Add;
    }

    [Fact]
    public void ActionsStartOnceTheWorldHasLoadedAndRunInOrder()
    {
        var unknown = new WQProtoAction { actionType = "NoSuchAction" };
        // The first wait doesn't block, so "b" follows "a" without delay; the second holds back
        // "c". The unknown action comes last, to show that it costs one error and doesn't keep the
        // manager busy.
        var sequence = manager.Execute([Tell("a"), Wait(0.1f, blocks: false), Tell("b"), Wait(0.3f), Tell("c"), unknown])!;
        Frames(3);
        Assert.Empty(told);
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();
        Frames(5);
        Assert.Equal(["a", "b"], told);
        Assert.True(manager.HasActiveSequence(sequence));
        Frames(20);
        Assert.Equal(["a", "b", "c"], told);
        Assert.True(manager.IsIdle);
        Assert.Single(Errors);
    }

    [Fact]
    public void RemovingASequenceStopsItsRemainingActions()
    {
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();
        var sequence = manager.Execute([Tell("a"), Wait(1f), Tell("b")])!;
        Frames(3);
        manager.RemoveSequence(sequence);
        Frames(3);
        Assert.Equal(["a"], told);
        // A removed sequence counts as complete, although "b" was never told.
        Assert.True(sequence.IsComplete() && manager.IsIdle);
    }

    [Fact]
    public void AQuestEndedByItsFirstActionRunsNoFurtherStartActions()
    {
        var quest = QuestWorld.Quest("Short");
        // The first action ends the very quest whose start actions are running. The rest of that
        // list must be dropped, while the completion actions still run.
        quest.onStartActions = [new WQProtoAction { actionType = nameof(ForceEndQuestAction), param1 = "Short" }, Tell("too late")];
        quest.onCompleteActions = [Tell("done")];
        var quests = QuestWorld.Start(quest);
        Frames();
        WQEntityChunkManager.RaiseLoadAddedEntitiesComplete();
        quests.StartQuest(quest);
        Frames(5);
        Assert.Equal(ProtoQuestState.Complete, quest.runtimeState);
        Assert.Equal(["done"], told);
        Assert.True(WQActionManager.Instance!.IsIdle);
    }

    private static WQProtoAction Tell(string what) => new() { actionType = nameof(DispatchGenericEventAction), param1 = what };

    /// <summary>
    /// The time travels as text in param1, and blocks is turned round, because the action stores
    /// the opposite.
    /// </summary>
    private static WQProtoAction Wait(float seconds, bool blocks = true) =>
        new() { actionType = nameof(WaitAction), param1 = $"{seconds}", nonBlocking = !blocks };
}
