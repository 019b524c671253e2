namespace Shopvane;

/// <summary>An animal that is only here while a setting says so. Her quests begin anew every year.</summary>
public class ValleyCowBehavior : WQTouchBehavior
{
    internal const string ToldGoodbye = "MotdValleyCowEndedDontShow";

    private const float LookSeconds = 3f;
    private const string Year = "SummerCow_Year";

    internal static readonly string[] Quests = ["QST_ORLA_CHAPTER1_S5Q1", "QST_ORLA_CHAPTER1_S5Q2", "QST_ORLA_CHAPTER1_S5Q3"];

    /// <summary>The name of the setting.</summary>
    public string VisibleExpression = "";

    private readonly List<SceneObject> hidden = [];
    private float wait;
    private bool isHere = true;

    private bool IsVisible =>
        WQProtoDatabase.All<ProtoSetting>().FirstOrDefault(setting => setting.id == VisibleExpression)?.expressionValue.EvaluateOrDefault(false) == true;

    public override void Start() => CheckExpression();

    public override void Update()
    {
        if ((wait -= Clock.UnscaledDelta) > 0f)
            return;
        wait = LookSeconds;
        CheckExpression();
    }

    public override bool OnTap()
    {
        if (!isHere || Get<MillStage>() is not { } mill || mill.IsLevelUnlock())
            return false;
        GenericLockedPanel.SpawnGenericLockedDialog(
            mill.UnlockLevel(), "ValleyMilk_Title", "ValleyMilk_Locked_UnlockLevel", "ValleyMilk_Locked_Message", GenericLockedPanel.IconType.ValleyMilk);
        return true;
    }

    private void CheckExpression()
    {
        var isVisible = IsVisible;
        if (isVisible && WQEntityChunkManager.AllEntitiesLoaded && !WQGameManager.VisitMode)
            BeginAnew();
        if (isVisible == isHere)
            return;
        isHere = isVisible;
        if (Get<MillStage>() is { } mill)
            mill.Enabled = isVisible;
        if (Get<BoxCollider>() is { } box)
            box.Enabled = isVisible;
        if (isVisible)
        {
            foreach (var part in hidden)
                part.Active = true;
            hidden.Clear();
            return;
        }
        foreach (var part in Owner.Children)
            if (part.Active)
                hidden.Add(part);
        foreach (var part in hidden)
            part.Active = false;
    }

    /// <summary>Resets her quests once a year. A flag keeps the year, as a finished quest doesn't know it.</summary>
    private static void BeginAnew()
    {
        var (last, year) = (InventoryHelper.GetFlag(Year), Clock.LocalNow.Year);
        if (last == year || WQQuestManager.Instance is not { } quests)
            return;
        InventoryHelper.SetFlag(Year, year);
        if (last == 0)
            return;
        InventoryHelper.SetFlag(ToldGoodbye, 0);
        MotdManager.Renew(static card => card.cardType is MotdCardType.ValleyCow or MotdCardType.ValleyCowEnded);
        foreach (var quest in Quests.Select(quests.GetQuest).OfType<ProtoQuest>())
        {
            // Last year's reward may still wait in the story list.
            if (quest.runtimeState == ProtoQuestState.Active && WQQuestManager.CheckQuest(quest))
                quests.CompleteQuest(quest, shouldGrantRewards: true);
            WQQuestManager.ResetQuest(quest);
        }
    }
}
