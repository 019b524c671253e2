namespace Shopvane;

/// <summary>What quests and the small games add to the HUD, the console and the sounds.</summary>
public sealed class QuestsFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Book, 1, "Now", "1f4d6", "Dialogs:Hud_Now")
        {
            Dialog = nameof(BookNow),
            IsThere = static () => HudEntry.In(HudGroup.Book).Count(static page => page is { Name: not ("Now" or "Quests"), IsOpen: true }) > 1,
            Waiting = BookNow.CountReady,
        },
        new(HudGroup.Book, 2, "questbutton", "quest-scroll", "Dialogs:Hud_Stories")
        {
            Place = HudPlace.Farm, Dialog = nameof(QuestLog), Deeds = QuestButton.Deeds, Row = "hud/rows/quests",
        },
        new(HudGroup.Book, 2, "Quests", "quest-scroll", "Dialogs:Hud_Stories")
        {
            Place = HudPlace.Market, Dialog = nameof(QuestLog), Deeds = QuestButton.Deeds, Row = "hud/rows/quests",
        },
        // Praise opens these too, as a player of the market may not have been on the farm for long.
        new(HudGroup.Book, 3, "Work", "work-point", "Market:Today")
        {
            Level = 3, OpensToo = static () => SuperMarketMgr.Instance.curPriseLevel >= 3,
            Dialog = nameof(EverydayWorkDialog), Deeds = EverydayWorkDialog.Deeds,
        },
        new(HudGroup.Book, 5, "Achievements", "cup-gold", "Dialogs:Hud_Milestones")
        {
            Level = 6, OpensToo = static () => SuperMarketMgr.Instance.curPriseLevel >= 4,
            Dialog = nameof(AchievementPanel), Deeds = AchievementCell.Deeds,
        },
        new(HudGroup.Today, 1, "Gift", "sign-in", "ui_DailyGift")
        {
            Level = 2, OpensToo = SuperMarketMgr.IsEstablished, Opens = static () => HUD.signIn(),
            IsThere = static () => HUD.Instance is { IsGiftTaken: false },
            Waiting = static () => HUD.Instance is { IsGiftWaiting: true } ? 1 : 0, Deeds = SignInEveryDay.Deeds,
        },
        new(HudGroup.Today, 2, "OnTheWay", "gift-pack-1", "Dialogs:MidLevel_SubTitle")
        {
            Level = 3, Opens = MidLevelManager.Open, IsThere = static () => MidLevelManager.IsGiftWaiting,
            Waiting = static () => 1, Deeds = MidLevelManager.Deeds,
        },
        new(HudGroup.Today, 3, "LevelCards", "flip-card-back", "bonus_title")
        {
            Level = 2, Opens = LevelupBounsDialog.Open, HasOwnPlace = true,
            IsThere = static () => LevelupBounsDialog.Waiting > 0, Deeds = LevelupBounsDialog.Deeds,
        },
        new(HudGroup.Today, 10, "Marketing", "notice", "Dialogs:Hud_News")
        {
            Level = 3, Opens = static () => WQMarketingPopupManager.Deeds().First().Lead!(),
            IsThere = static () => WQMarketingPopupManager.Deeds().Any(), Deeds = WQMarketingPopupManager.Deeds,
        },
        new(HudGroup.Places, 3, "Wheel", "1f3a1", "ui_Fair")
        {
            Place = HudPlace.Farm, AppearsAt = 6, Spot = new(-200f, -257f), Drawing = "river-grotto", Dialog = nameof(GameCenterUI),
            IsThere = static () => !GameCenter.isClear && PaymentSDK.IsNetworkOpen(),
        },
        new(HudGroup.Places, 3, "CatchCow", "1f404", "ui_CatchCow")
        {
            Place = HudPlace.Farm, AppearsAt = 6, Dialog = nameof(CatchCow),
            IsThere = static () => GameCenter.isClear || !PaymentSDK.IsNetworkOpen(),
        },
    ];

    public override IEnumerable<DeveloperCommand> Commands =>
    [
        new("quests [TEXT]", "running ones, or those whose id holds it", static words => ShowQuests(words.ElementAtOrDefault(0))),
        new("quest ID", "starts it", static words => WQQuestManager.Instance!.StartQuest(Find(words[0]))),
        new("finish ID", "ends a quest with its rewards", static words => WQQuestManager.Instance!.CompleteQuest(Find(words[0]), shouldGrantRewards: true)),
    ];

    public override void AddSounds()
    {
        LevelUpDialog.LevelUpDialogShown += static () => GameSounds.Play("sndLevelUp");
        WQEngineNotifications.QuestEvent += static (id, step) =>
        {
            if (step == WQQuestEventType.ACTIVE)
                GameSounds.Play("sndQuestInitiated");
            else if (step == WQQuestEventType.COMPLETE)
                GameSounds.PlayIfSet(WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(id)?.completeSoundId);
        };
    }

    private static ProtoQuest Find(string id) => DeveloperCommands.Record<ProtoQuest>(id);

    private static void ShowQuests(string? text)
    {
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
            if (text is null ? quest.runtimeState == ProtoQuestState.Active : quest.id!.Contains(text, StringComparison.OrdinalIgnoreCase))
            {
                var progress = string.Join(", ", quest.tasks.Select(static task => $"{task.runtimeProgress}/{task.amount}"));
                DeveloperCommands.Say($"{quest.id}: {quest.runtimeState} {progress}");
            }
    }
}
