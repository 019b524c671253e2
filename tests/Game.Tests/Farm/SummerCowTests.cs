/*
 * Plays through a seasonal cow's visits in a started game, checking her visibility, her quests and
 * their rewards. GoTo moves the clock, runs the game and has the quests processed, so a test sees
 * the state after a change of date. The tests share one game through the class fixture, so the
 * clock and quest progress carry over from one to the next. DoHerFirstTaskNextSummer therefore
 * picks its date relative to the current year and resets the quest first.
 */
using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

public sealed class SummerCowTests(StartedGame game) : IClassFixture<StartedGame>
{
    [Fact]
    public void TheSummerCowComesOnlyInHerSeasonAndHerQuestsRestartEachYear()
    {
        JourneySteps.All["level"]("8");
        var cow = SceneObject.FindFirst<ValleyCowBehavior>()!;
        var mill = cow.Get<MillStage>()!;
        game.Play.Run(4f);
        Assert.Equal((false, 0), (mill.Enabled, VisibleParts()));

        // 3 July falls within her season and 16 July after it, so the two dates used in these
        // tests lie on either side of her departure.
        GoTo(new DateTime(2026, 7, 3));
        Assert.True(mill is { Enabled: true, Interact: true } && VisibleParts() > 0);
        InventoryHelper.Currency!.Add("Strawberry_01", 1, "");
        Assert.True(mill.Takes("Strawberry_01", MillStage.Opertion_Type.SOW));
        var quest = WQQuestManager.Instance!.GetQuest(ValleyCowBehavior.Quests[0])!;
        Assert.Equal(ProtoQuestState.Active, quest.runtimeState);
        WQQuestManager.Instance.ShowDialog(quest, null);
        game.Play.Tap("QuestIntro(Clone)/Continue");
        Assert.EndsWith(" left", game.Play.WaitFor("Quest(Clone)/Time/Text").Get<Label>()!.Text);
        WQQuestManager.Instance.CompleteQuest(quest, shouldGrantRewards: false);
        // The first quest was completed without rewards, so the one statue counted below comes
        // from completing the last quest.
        WQQuestManager.Instance.CompleteQuest(WQQuestManager.Instance.GetQuest(ValleyCowBehavior.Quests[^1])!, shouldGrantRewards: true);
        Assert.Equal((1, true), (InventoryHelper.GrantedMarketItems!.GetCount("Cow_Statue_01"), WQAlertManager.AlertExistsForId("Cow_Statue_01")));

        GoTo(new DateTime(2026, 7, 16));
        Assert.Equal((false, 0), (mill.Enabled, VisibleParts()));
        // A player who only comes on her last day is asked for help, too.
        GoTo(new DateTime(2027, 7, 14, 12, 0, 0));
        Assert.Equal(ProtoQuestState.Active, quest.runtimeState);

        // Counts direct children by their own Active flag, so 0 means that no part of her is shown
        // even though her object still exists.
        int VisibleParts()
        {
            var count = 0;
            foreach (var part in cow.Owner.Children)
                count += part.Active ? 1 : 0;
            return count;
        }
    }

    /// <summary>Whoever did what she asked for finds the reward, even after she has left and said goodbye.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasDoneForTheSummerCowIsPaidAfterSheHasLeft(bool hasSaidGoodbye)
    {
        var quest = DoHerFirstTaskNextSummer();
        GoTo(new DateTime(Clock.UtcNow.Year, 7, 16));
        if (hasSaidGoodbye)
            WQUIManager.Instance!.OpenDialogByName("ValleyCowEndedCard")!.Get<ValleyCowEndedPanel>()!.OnClick();

        // Counted after she has left, so the 5 keys expected below must come from opening the
        // quest in the log, not from the change of date.
        var gems = InventoryHelper.CountOf("key");
        var log = WQUIManager.Instance!.OpenCustomDialog<QuestLog>()!;
        game.Play.Run(1f);
        log.Open(log.itemGrid.GetAllInChildren<QuestLogCell>().Find(card => card.Quest == quest)!);
        game.Play.Run(1f);
        Assert.Equal(gems + 5, InventoryHelper.CountOf("key"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>Whoever was away for a year still gets what was earned last summer. Then her quests begin anew.</summary>
    [Fact]
    public void WhatWasDoneForTheSummerCowIsPaidWhenSheComesBack()
    {
        var quest = DoHerFirstTaskNextSummer();
        // Counted before the jump, unlike in the test above, because here the date change itself
        // must pay the 5 keys and then reset the progress to 0.
        var gems = InventoryHelper.CountOf("key");
        GoTo(new DateTime(Clock.UtcNow.Year + 1, 7, 3));
        Assert.Equal(gems + 5, InventoryHelper.CountOf("key"));
        Assert.Equal(0, quest.tasks[0].runtimeProgress);
    }

    [Fact]
    public void TheBookNoLongerAsksToMilkTheSummerCowOnceSheHasLeft()
    {
        GoTo(new DateTime(Clock.UtcNow.Year + 1, 7, 3));
        var quest = WQQuestManager.Instance!.GetQuest(ValleyCowBehavior.Quests[0])!;
        WQQuestManager.ResetQuest(quest);
        WQQuestManager.Instance.StartQuest(quest);
        Assert.True(IsInBook());
        // The year is read again after the first jump, so this is 13 days later in the same
        // summer, not a year on.
        GoTo(new DateTime(Clock.UtcNow.Year, 7, 16));
        Assert.False(IsInBook());

        bool IsInBook() => QuestButton.Deeds().Any(line => line.Text == QuestButton.TextOf(quest, quest.tasks[0]));
    }

    private ProtoQuest DoHerFirstTaskNextSummer()
    {
        JourneySteps.All["level"]("8");
        GoTo(new DateTime(Clock.UtcNow.Year + 1, 7, 3));
        var quest = WQQuestManager.Instance!.GetQuest(ValleyCowBehavior.Quests[0])!;
        WQQuestManager.ResetQuest(quest);
        WQQuestManager.Instance.StartQuest(quest);
        WQQuestManager.Instance.FastFinish(quest.tasks[0]);
        return quest;
    }

    private void GoTo(DateTime day)
    {
        // Advance takes a span, so the target is turned into seconds from now. The game runs both
        // before and after the quests are processed, letting it react to the date first and to the
        // quest changes next.
        Clock.Source.Advance((day - Clock.UtcNow).TotalSeconds);
        game.Play.Run(4f);
        WQQuestManager.Instance!.ProcessAllQuests();
        game.Play.Run(4f);
    }
}
