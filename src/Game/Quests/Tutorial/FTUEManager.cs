namespace Shopvane;

/// <summary>The first-time tutorial. While it is on rails, the player can only do what it shows.</summary>
public partial class FTUEManager : Lessons
{
    public const string IS_FTUE_COMPLETE = "is_ftue_complete";

    /// <summary>The last of the first lessons.</summary>
    private const string LastLesson = "QST_FTUE_SuperMarket_05";

    /// <summary>The lesson that leads to the small animals.</summary>
    public const string WayToTinyFarm = "FTUE_Rangeland_01";

    /// <summary>The line of the farm's lessons, its first quest, and the market's quest that leads there.</summary>
    private const string FarmGuide = "farm-guide", FirstFarmLesson = "FTUE_PHASE1_01", WayToFarm = "QST_FTUE_SuperMarket_08";

    /// <summary>The lesson or quest that began last.</summary>
    public static ProtoQuest? Latest { get; set; }

    /// <summary>The object that was built last and started a quest. The camera may want to show it.</summary>
    public static string? objectThatSpawned { get; set; }

    /// <summary>Whether a lesson on the farm waits for the player.</summary>
    public static bool IsTaughtOnFarm =>
        WQProtoDatabase.All<ProtoQuest>().Any(static quest => quest is { questLine: FarmGuide, runtimeState: ProtoQuestState.Active });

    /// <summary>Whether the first lessons are over. That also holds for players who began before there were any.</summary>
    public static bool IsFTUEComplete() =>
        WQGameManager.VisitMode || InventoryHelper.GetFlag(IS_FTUE_COMPLETE) != 0 || MarketGuideManager.IsQuestCompleted(LastLesson);

    public static void SetOnRails(bool enabled)
    {
        if (WQGameManager.VisitMode)
            return;
        if (enabled != IsOnRails())
        {
            InventoryHelper.SetFlag(IS_FTUE_ON_RAILS, enabled ? 1 : 0);
            WQGameNotifications.RaiseFTUEOnRails(enabled);
        }
        if (enabled)
            ForcedQuestFlowState.activateState();
    }

    /// <summary>Ends the opening lessons.</summary>
    public static void CompleteFTUE()
    {
        InventoryHelper.SetFlag(IS_FTUE_COMPLETE, 1);
        SetOnRails(false);
        WQGameNotifications.RaiseFTUEComplete();
    }

    /// <summary>Starts the farm's lessons for a player who finds the way there before the market's guide shows it.</summary>
    public static void BeginFarmGuide()
    {
        if (IsFTUEActive() || MarketGuideManager.IsQuestCompleted(WayToFarm))
            return;
        if (WQQuestManager.Instance is { } quests && quests.GetQuest(FirstFarmLesson) is { runtimeState: ProtoQuestState.Idle } lesson)
            quests.StartQuest(lesson);
    }

    /// <summary>Returns to ordinary play, with the whole HUD.</summary>
    public static void ResetGameState()
    {
        ForcedQuestFlowState.Leave();
        GameProtoActions.ToggleHUD(true, null);
    }

    public override void Start()
    {
        WQEngineNotifications.QuestsLoaded += OnQuestsLoaded;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestsLoaded -= OnQuestsLoaded;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
    }

    public override void Update()
    {
        // If something cut a lesson off, such as the end of the game, it holds the player again when it goes on. That may be much later.
        if (IsFTUEActive() && SuperMarket.Instance.Alive()?.IsGuiding != true && ZaziZazu.Instance.Alive()?._quest is null)
            SetOnRails(false);
    }

    private static void OnEntitiesLoaded()
    {
        // One lesson at a time.
        if (WQGameManager.VisitMode || IsFTUEActive() || WQQuestManager.Instance is not { } quests || quests.CheckAllQuests())
            return;
        // The farm's guide needs the arrow now. This lesson can come another time.
        if (IsTaughtOnFarm || quests.GetState(ZaziZazu.LastLesson) == ProtoQuestState.Active)
            return;
        var level = WQLevelManager.CurLevel;
        if (level >= TinyFarmLevel
            && Has("ZaziZazu")
            && ZaziZazuGuideManager.GetUnConmletedQuest() is null or { id: TinyFarmLesson, runtimeState: ProtoQuestState.Idle }
            && Begin(WayToTinyFarm))
        {
            OnceADay.Take(WayToTinyFarm);
            return;
        }
        if (level >= FamilyLevel && Has("FamilyMainPanel") && WQQuestManager.isQuestCompleted("FTUE_Tobo_01"))
            Begin("FTUE_Family_01");

        // No lesson leads to a dialog that the game doesn't have yet.
        static bool Has(string dialog) => WQUIManager.Instance.Alive()?.FindDialogWith(dialog) != null;

        bool Begin(string id)
        {
            if (quests.GetQuest(id) is not { runtimeState: ProtoQuestState.Idle } quest)
                return false;
            quests.StartQuest(quest);
            return true;
        }
    }
}
