namespace Shopvane.FarmTests;

public sealed class SummerCowTests(StartedGame game) : IClassFixture<StartedGame>
{
    [Fact]
    public void TheSummerCowComesOnlyInHerSeasonAndHerQuestsRestartEachYear()
    {
        InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(8)!.xpRequirement, "", allowMaxOverflow: true);
        WQLevelManager.Instance!.Normalize();
        var cow = SceneObject.FindFirst<ValleyCowBehavior>()!;
        var mill = cow.Get<MillStage>()!;
        game.Play.Run(4f);
        Assert.Equal((false, 0), (mill.Enabled, VisibleParts()));

        GoTo(new DateTime(2026, 7, 3));
        Assert.True(mill is { Enabled: true, Interact: true } && VisibleParts() > 0);
        InventoryHelper.Currency.Add("Strawberry_01", 1, "");
        Assert.True(mill.Takes("Strawberry_01", MillStage.Opertion_Type.SOW));
        var quest = WQQuestManager.Instance!.GetQuest(ValleyCowBehavior.Quests[0])!;
        Assert.Equal(ProtoQuestState.Active, quest.runtimeState);
        WQQuestManager.Instance.ShowDialog(quest, null);
        game.Play.Tap("QuestIntro(Clone)/Continue");
        Assert.EndsWith(" left", game.Play.WaitFor("Quest(Clone)/Time/Text").Get<Label>()!.Text);
        WQQuestManager.Instance.CompleteQuest(quest, shouldGrantRewards: false);
        WQQuestManager.Instance.CompleteQuest(WQQuestManager.Instance.GetQuest(ValleyCowBehavior.Quests[^1])!, shouldGrantRewards: true);
        Assert.Equal(1, InventoryHelper.GrantedMarketItems!.GetCount("Cow_Statue_01"));

        GoTo(new DateTime(2026, 7, 16));
        Assert.Equal((false, 0), (mill.Enabled, VisibleParts()));
        GoTo(new DateTime(2027, 7, 3));
        Assert.NotEqual(ProtoQuestState.Complete, quest.runtimeState);

        int VisibleParts()
        {
            var count = 0;
            foreach (var part in cow.Owner.Children)
                count += part.Active ? 1 : 0;
            return count;
        }
    }

    private void GoTo(DateTime day)
    {
        Clock.Source.Advance((day - Clock.UtcNow).TotalSeconds);
        game.Play.Run(4f);
        WQQuestManager.Instance!.ProcessAllQuests();
        game.Play.Run(4f);
    }
}
