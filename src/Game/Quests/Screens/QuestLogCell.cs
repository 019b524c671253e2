namespace Shopvane;

/// <summary>A quest in the log: who gives it, how far it is, and what it brings.</summary>
public class QuestLogCell : Component
{
    private const float SelectedScale = 1.2f;
    private const float Seconds = 0.25f;

    /// <summary>The colours behind the givers. Each giver always has the same one.</summary>
    private static readonly Color[] Fields =
    [
        Color.Parse("#FFD772"), Color.Parse("#8ED2FF"), Color.Parse("#CFADFF"), Color.Parse("#A8E08C"), Color.Parse("#FFB59C"),
    ];

    public SceneObject IconContainer;
    public Sprite Field;
    public SceneObject Selection;

    /// <summary>The badges at the card's corner, for a new quest and for one that is done.</summary>
    public SceneObject NewBadge, DoneBadge;

    /// <summary>Shown on a quest that brings a piece of the golden vane.</summary>
    public SceneObject VaneBadge;

    public SceneObject NewGroup, InProgressGroup, CompleteGroup;

    /// <summary>One for each task, with a picture and a tick.</summary>
    public SceneObject[] TaskIcons = [];

    public Sprite RewardIcon;
    public Label RewardAmount;

    [Runtime] public ProtoQuest Quest { get; private set; } = null!;

    public void SetQuest(ProtoQuest quest)
    {
        Quest = quest;
        Selection.Active = false;
        QuestGiver.Show(quest, IconContainer, quest.giverProgressAnimation);
        Field.color = Fields[(quest.giverName ?? "").Sum(static letter => letter) % Fields.Length];
        for (var i = 0; i < TaskIcons.Length; i++)
        {
            var task = quest.tasks.ElementAtOrDefault(i);
            TaskIcons[i].Active = task != null;
            if (task != null)
                TaskIcons[i].Find("Icon")?.Get<Sprite>().SetSpriteToFit(task.icon);
        }
        ShowProgress();
        var reward = quest.Pay().FirstOrDefault();
        RewardIcon.Owner.Active = RewardAmount.Owner.Active = reward != null;
        RewardIcon.SetSpriteToFit(reward is null ? null : Prize.IconOf(reward.name));
        var isPieceOfVane = VaneBadge.Active = QuestButton.IsPieceOfVane(reward?.name);
        RewardAmount.Text = isPieceOfVane ? "" : $"{reward?.num:N0}";
        if (isPieceOfVane)
            RewardIcon.Owner.LocalScale *= maintaskRewardItem.PieceOfVaneScale;
    }

    /// <summary>Shows what is done by now. The log may stay open while customers buy and crops grow.</summary>
    public void ShowProgress()
    {
        var isDone = WQQuestManager.CheckQuest(Quest);
        var isNew = !isDone && WQAlertManager.Instance.Alive()?.AlertExistsForIdAndCategory(Quest.id, WQQuestManager.NEW_QUEST_ALERT_CATEGORY) == true;
        NewBadge.Active = NewGroup.Active = isNew;
        DoneBadge.Active = CompleteGroup.Active = isDone;
        InProgressGroup.Active = !isNew && !isDone;
        foreach (var (icon, task) in TaskIcons.Zip(Quest.tasks))
            icon.Find("Tick").Show(WQQuestManager.CheckTask(task));
    }

    public void SetSelected(bool selected)
    {
        Selection.Active = selected;
        Tween.Scale(Owner, new Vector3(selected ? SelectedScale : 1f), Seconds).InRealTime();
    }

    [Callable]
    public void OnCard() => GetInParents<QuestLog>()?.Open(this);
}
