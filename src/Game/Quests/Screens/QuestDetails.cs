namespace Shopvane;

/// <summary>What the chosen quest asks for and what it brings, beside the quest log's cards.</summary>
public class QuestDetails : Component
{
    public Label words;

    /// <summary>The name of the story that the quest belongs to.</summary>
    public Label story;

    /// <summary>The lists. The first child of each is the template of its rows.</summary>
    public Grid tasks, rewards;

    /// <summary>The buttons that lead on: to the giver's thanks, or to the first words of a new quest.</summary>
    public SceneObject collect, read;

    public void Show(ProtoQuest quest, bool isNew)
    {
        var isDone = WQQuestManager.CheckQuest(quest);
        words.Text = quest.GetQuestDescription() ?? "";
        story.Text = quest.GetQuestLineName() ?? "";
        tasks.Fill<QuestStatusDialogCell, (int Number, ProtoQuestTask Task)>(
            quest.tasks.Index().Select(static task => (task.Index + 1, task.Item)),
            (row, task) => row.Setup(quest, task.Task, task.Number, quest.runtimeState != ProtoQuestState.Idle));
        rewards.Fill<maintaskRewardItem, MainTaskReward>(quest.Pay(), static (cell, reward) => cell.SetUp(reward));
        collect.Active = isDone;
        read.Active = isNew && !isDone && quest.showIntroDialog;
    }
}
