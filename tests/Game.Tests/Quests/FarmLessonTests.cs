/*
 * Runs lesson action sequences in a started game and checks their effect on wheat fields, on the
 * camera and on news or story that has to wait. A test usually goes to the farm, hands a list of
 * WQProtoAction to WQActionManager, and then advances the game with Run or WaitFor so that the
 * actions can proceed. The returned sequence tells through IsComplete whether the player has done
 * what was asked. The tests share one game, so a field may be empty or ripe, and the player may
 * already be on the farm, when a test begins.
 */
using System.Numerics;
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>What lessons can do with objects on the farm.</summary>
public sealed class FarmLessonTests(StartedGame started) : IClassFixture<StartedGame>
{
    /// <summary>
    /// xUnit makes a new instance of this class for each test but passes in the same fixture, so
    /// changes to the game outlive a test.
    /// </summary>
    private readonly GameDriver game = started.Play;

    [Fact]
    public void LessonCanPanToAFieldAndHaveThePlayerFinishIt()
    {
        var field = GoToField();
        // Counted before the lesson, so that the last check can show that finishing the field
        // early took something from the player.
        var gems = InventoryHelper.CountOf("key");
        var sequence = WQActionManager.Instance!.Execute(
        [
            new WQProtoAction { actionType = nameof(PanCameraAction), param3 = "-1", param4 = field.Name },
            new WQProtoAction { actionType = nameof(SetMillStage), param1 = field.Name },
            new WQProtoAction { actionType = nameof(ForceFastFinishAction), param1 = field.Name },
            new WQProtoAction { actionType = nameof(PlaySoundAction), param1 = "sndCow" },
        ])!;
        game.WaitFor("Growing(Clone)/Finish");
        // The camera had already moved there.
        Assert.True(LessonOverlay.DistanceFromMiddle(field) < 0.35f);
        game.Tap("Growing(Clone)/Finish");
        // The sequence can only end after the tap on Finish, as ForceFastFinishAction holds it
        // until then.
        game.WaitFor(sequence.IsComplete, "The lesson does not go on");
        Assert.True(InventoryHelper.CountOf("key") < gems && field.Get<MillStage>()!.canCollect());
        game.Run(1f);
        // A null Allows means that no limit on what may be clicked is left behind.
        Assert.Null(Pointer.Allows);
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void LessonWaitsUntilTheToolIsReallyUsedOnTheField()
    {
        var field = GoToField();
        // An empty field wants seeds, a ripe one the sickle.
        var wasEmpty = field.Get<MillStage>()!.Interact;
        var sequence = WQActionManager.Instance!.Execute([new WQProtoAction { actionType = nameof(ForceUseToolAction), param1 = field.Name }])!;
        // Dropping the tool beside the field must not count as using it. The lesson is still open
        // one second later, and only the second drag, which ends on the field, completes it.
        game.Drag("Field_Tool(Clone)", new Vector2(0f, 300f));
        game.Run(1f);
        Assert.False(sequence.IsComplete());
        game.Drag("Field_Tool(Clone)", field.Name);
        game.WaitFor(sequence.IsComplete, "The lesson does not go on");
        game.Run(1f);
        // Compared with the earlier value instead of a fixed one, because sowing turns Interact
        // from true to false and reaping turns it from false to true.
        Assert.NotEqual(wasEmpty, field.Get<MillStage>()!.Interact);
        Assert.Null(Pointer.Allows);
    }

    [Fact]
    public void LessonOverridesAFieldsGrowthTimeForOneHarvest()
    {
        JourneySteps.All["place"]("Wheat_Crop_01 3 -3");
        // Sowing below is paid with coins, so the player needs enough of them.
        JourneySteps.All["have"]("coin 1000");
        game.Run(1f);
        // Takes a field that can be sown now, as others in the shared game may already be growing.
        var field = SceneObject.FindAllActive("Wheat_Crop_01").Select(static one => one.Get<MillStage>()!).First(static one => one.Interact);
        // Has to be read before the override, or there would be nothing to compare the restored
        // time with.
        var usual = field.NextWaitTime;
        WQActionManager.Instance!.Execute([new WQProtoAction { actionType = nameof(OverrideMillWaitTimeAction), param1 = field.Owner.Name, param2 = "7" }]);
        game.Run(0.5f);
        // The override shows in NextWaitTime while the field is idle, and in GetWaitTime once
        // OnInteract has sown it. Running 8 seconds outlasts the 7, so Complete ends a finished
        // growth, and the next harvest takes the usual time again.
        Assert.Equal(7, field.NextWaitTime);
        field.OnInteract("coin");
        game.Run(0.5f);
        Assert.Equal(7, field.GetWaitTime());
        game.Run(8f);
        field.Complete();
        game.Run(1f);
        Assert.Equal(usual, field.NextWaitTime);
    }

    [Fact]
    public void LessonTargetsASownFieldWhenThereAreSeveral()
    {
        var name = GoToField().Name;
        var idle = SceneObject.FindAllActive(name).Where(static field => field.Get<MillStage>()!.Interact).ToList();
        // Sows the idle field farthest from the middle of the view, so a search that only
        // preferred near fields would return an idle one and fail. Without idle fields MaxBy gives
        // null and nothing is sown here.
        idle.MaxBy(LessonOverlay.DistanceFromMiddle)?.Get<MillStage>()!.OnInteract("coin");
        Assert.False(LessonTarget.Find(name)!.Get<MillStage>()!.Interact);
    }

    [Fact]
    public void NewsWaitsUntilAPendingLessonIsOver()
    {
        GoToField();
        // The open window keeps the first action waiting, so the lesson is still pending when the
        // news is queued.
        WQUIManager.Instance!.OpenDialogByName("GameSettings");
        var news = 0;
        WQSpecialEventManager.Instance!.Add("news", WQSpecialEventPriority.COMPLETE_QUEST, () => news++);
        var lesson = WQActionManager.Instance!.Execute(
        [
            new WQProtoAction { actionType = nameof(WaitForAllDialogsClosedAction), param1 = "1" },
            new WQProtoAction { actionType = nameof(WaitAction), param1 = "1" },
        ], "FTUE_Test")!;
        game.Run(1f);
        WQUIManager.CloseDialog(game.Find("GameSettings(Clone)"));
        game.WaitFor(lesson.IsComplete, "The lesson does not go on");
        // Checked at the moment the lesson completes: the news may come afterwards, but not during
        // it.
        Assert.Equal(0, news);
        game.WaitFor(() => news == 1, "The news never come", 70f);
    }

    [Fact]
    public void StoryWaitsAfterThePlayerHasBeenLedSomewhere()
    {
        GoToField();
        // Lets any earlier leading end first, so that the one started below is what the story has
        // to wait for.
        game.WaitFor(static () => !OnTheFarm.IsLed, "");
        var isThere = false;
        OnTheFarm.Go(() => isThere = true);
        var story = WQActionManager.Instance!.Execute([new WQProtoAction { actionType = nameof(WaitForAllDialogsClosedAction) }], "FTUE_Test")!;
        game.WaitFor(() => isThere, "Nobody is led");
        // The story must hold even for five seconds after the arrival, though this test opens no
        // window that could delay it.
        game.Run(5f);
        Assert.False(story.IsComplete());
        game.WaitFor(story.IsComplete, "The story never goes on");
    }

    /// <summary>
    /// Goes to the farm only if its HUD is missing, since an earlier test may have left the player
    /// there. The three seconds after the HUD appears let the change of place settle before the
    /// field is looked up.
    /// </summary>
    private SceneObject GoToField()
    {
        if (game.Find("Farm_HUD(Clone)") == null)
        {
            game.Tap("Market_HUD(Clone)/Farm");
            game.WaitFor("Farm_HUD(Clone)/Market");
            game.Run(3f);
        }
        return GameActionUtils.FindInWorld("Wheat_Crop_01")!;
    }
}
