namespace Shopvane;

/// <summary>What quests add.</summary>
public sealed class QuestsFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Book, 1, "questbutton", "quest-scroll", "ui_Quests") { Place = HudPlace.Farm, Opens = QuestButton.Open, Waiting = QuestButton.CountDone, Row = "hud/rows/quests" },
        new(HudGroup.Book, 1, "Quests", "quest-scroll", "ui_Quests") { Place = HudPlace.Market, Opens = QuestButton.Open, Waiting = QuestButton.CountDone, Row = "hud/rows/quests" },
        new(HudGroup.Book, 2, "Gift", "sign-in", "ui_DailyGift")
        {
            Place = HudPlace.Farm, Level = 2, Opens = static () => HUD.Instance!.signIn(), IsThere = static () => HUD.Instance is { IsGiftTaken: false },
            Waiting = static () => HUD.Instance is { IsGiftWaiting: true } ? 1 : 0,
        },
        new(HudGroup.Book, 3, "Work", "work-point", "Market:Today") { Level = 3, Opens = EverydayWorkManager.ShowDialog, Waiting = static () => EverydayWorkManager.Instance?.isCanRewardGet() == true ? 1 : 0 },
        new(HudGroup.Book, 5, "Achievements", "cup-gold", "Dialogs:Hud_Milestones") { Level = 5, Dialog = nameof(AchievementPanel), Waiting = WQAchievementManager.CountCollectable },
        new(HudGroup.Places, 5, "Wheel", "1f3a1", "ui_Fair") { Place = HudPlace.Farm, Level = 6, Dialog = nameof(GameCenterUI), IsThere = static () => !GameCenter.isClear && PaymentSDK.IsNetworkOpen() },
        new(HudGroup.Places, 5, "CatchCow", "1f404", "ui_CatchCow") { Place = HudPlace.Farm, Level = 6, Dialog = nameof(CatchCow), IsThere = static () => GameCenter.isClear || !PaymentSDK.IsNetworkOpen() },
    ];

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
