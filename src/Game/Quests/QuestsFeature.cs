namespace Shopvane;

/// <summary>What quests add.</summary>
public sealed class QuestsFeature : Feature
{
    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("quests [TEXT]", "running ones, or those whose id holds it", static words => ShowQuests(words.ElementAtOrDefault(0))),
        new("quest ID", "starts it", static words => WQQuestManager.Instance!.StartQuest(DeveloperCommands.Record<ProtoQuest>(words[0]))),
        new("finish ID", "ends a quest with its rewards", static words => WQQuestManager.Instance!.CompleteQuest(DeveloperCommands.Record<ProtoQuest>(words[0]), true)),
    ];

    private static void ShowQuests(string? text)
    {
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
            if (text is null ? quest.runtimeState == ProtoQuestState.Active : quest.id!.Contains(text, StringComparison.OrdinalIgnoreCase))
                DeveloperCommands.Say($"{quest.id}: {quest.runtimeState} {string.Join(", ", quest.tasks.Select(static task => $"{task.runtimeProgress}/{task.amount}"))}");
    }
}
