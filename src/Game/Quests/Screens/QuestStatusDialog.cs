namespace Shopvane;

/// <summary>A running quest: its tasks, and what helps with each. The dialog closes by itself when all are done.</summary>
public class QuestStatusDialog : WQQuestDialog
{
    public Label QuestHeader;
    public Label QuestBody;
    public Label GiverName;
    public Label RewardLabel;
    public Sprite RewardIcon;
    public SceneObject HeroArtContainer;

    /// <summary>The list. Its first child is the template of all rows.</summary>
    public Grid taskGrid;

    /// <summary>Holds the rows.</summary>
    public SceneObject taskRoom;

    public QuestExpirationLabel timeLeft;
    public SceneObject CloseButton;

    /// <summary>Leads back to the quest log, if the player came from there.</summary>
    public SceneObject BackButton;

    /// <summary>Raised once, when the dialog has closed.</summary>
    public event Action? Closed;

    public static bool isOpen { get; private set; }

    [Runtime] public ProtoQuest? Quest { get; private set; }

    public override void Awake()
    {
        isOpen = true;
        taskGrid.Owner.Children[0].Active = false;
    }

    public override void Setup(ProtoQuest quest, WQQuestDialogType dialogType, Action? closeCallback)
    {
        Quest = quest;
        if (dialogType == WQQuestDialogType.COMPLETE)
            WQGenericDialog.Open("", VLoc.T("Dialogs", "QuestComplete_Body"), VLoc.T("App", "Okay"), null);
        Closed += closeCallback;
    }

    public override void Start()
    {
        if (Quest is not { } quest)
            return;
        QuestHeader.Text = quest.GetQuestName() ?? "";
        QuestBody.Text = quest.GetQuestDescription() ?? "";
        timeLeft.QuestId = quest.id;
        GiverName.Text = QuestGiver.NameOf(quest) ?? "";
        BackButton.Active = QuestLog.isOpen;
        ShowReward(quest);
        if (quest is { runtimeState: ProtoQuestState.Idle, durationSeconds: <= 0 })
            WQQuestManager.Instance?.StartQuest(quest);
        for (var i = 0; i < quest.tasks.Length; i++)
            AddRow(quest, i);
        taskGrid.Reposition();
        // A single row stands in the middle of the room for two.
        if (quest.tasks.Length == 1)
            taskRoom.LocalPosition -= new Vector3(0f, taskGrid.cell.Y / 2f, 0f);
        QuestGiver.Show(quest, HeroArtContainer, quest.giverProgressAnimation);
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        // In a lesson nothing else can be touched, so the player must be shown the way out.
        if (!FTUEManager.IsFTUEActive())
            return;
        ForcedQuestFlowState.forcePhase("tap", CloseButton.Name, 0);
        BouncyArrow.AttachArrow(CloseButton, ArrowDirection.Right, 0f, 0f);
        UIHelper.DisableTapOutside(Owner);
    }

    public override void OnDestroy()
    {
        isOpen = false;
        WQEngineNotifications.QuestEvent -= OnQuestEvent;
        if (!App.IsQuitting)
            Closed?.Invoke();
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnBackButton()
    {
        QuestLog.goBack = true;
        OnClose();
    }

    private void ShowReward(ProtoQuest quest)
    {
        var reward = quest.Pay().FirstOrDefault();
        RewardLabel.Owner.Active = RewardIcon.Owner.Active = reward != null;
        if (reward == null)
            return;
        RewardIcon.SetSpriteToFit(Prize.IconOf(reward.name));
        RewardLabel.Text = VLoc.T("Dialogs", "QuestDialog_Reward", new OrderedMap
        {
            ["itemName"] = VLoc.TK("Item", reward.name + "_name", "", reward.num),
            ["amount"] = LocaleFormatter.formatNumber(reward.num),
        }) ?? "";
    }

    private void AddRow(ProtoQuest quest, int index)
    {
        var row = Instantiate(taskGrid.Owner.Children[0], taskGrid.Owner);
        row.Name = $"{index:0000}";
        row.Active = true;
        row.Get<QuestStatusDialogCell>()!.Setup(quest, quest.tasks[index], index + 1, quest.runtimeState != ProtoQuestState.Idle);
    }

    private void OnQuestEvent(string questId, WQQuestEventType eventType)
    {
        if (WQQuestManager.CheckQuest(Quest!))
            OnClose();
    }
}
