namespace Shopvane;

/// <summary>The player's quests as a strip of cards. It hides while one of them is looked at.</summary>
public class QuestLog : Component
{
    private static readonly Color Chosen = Color.Parse("#FFC93C"), Other = Color.Parse("#D9BE93");

    public SceneObject itemGrid;
    public WQSnappedPanel snappedPanel;

    /// <summary>Shown under the strip: the name of the card in the middle.</summary>
    public Label SelectedQuestNameLabel;

    public SceneObject nameRibbon;

    /// <summary>Beside the strip: what the card in the middle asks for.</summary>
    public QuestDetails details;

    /// <summary>One dot for each card, the chosen one larger. The first is the template of all.</summary>
    public Grid dots;

    /// <summary>Tells how to look through the cards, if there are several.</summary>
    public SceneObject hint;

    /// <summary>Shown when there is no quest.</summary>
    public SceneObject DefaultGroup;
    public Label defaultText;

    /// <summary>The template of all cards.</summary>
    public SceneObject CellPrefab;

    private QuestLogCell? oldSelectedCell;

    public static event Action<string>? OnQuestLogOpen;

    public static event Action<string>? OnQuestOpen;

    public static bool isOpen { get; private set; }

    /// <summary>Set when the player left a quest by its back button, so that the log returns.</summary>
    public static bool goBack { get; set; }

    /// <summary>The quest that was chosen last. It outlives the log.</summary>
    public static ProtoQuest? lastSelectedQuest { get; private set; }

    private static bool IsMoreDone => WQQuestManager.Instance?.GetVisibleQuests().Exists(WQQuestManager.CheckQuest) == true;

    public override void Awake()
    {
        isOpen = true;
        CellPrefab.Active = false;
    }

    public override void Start()
    {
        WQEngineNotifications.PanelSnapped += SnapCallback;
        WQEngineNotifications.QuestVisible += OnQuestVisible;
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        ChooseDone();
        Populate();
    }

    public override void OnDestroy()
    {
        isOpen = false;
        WQEngineNotifications.PanelSnapped -= SnapCallback;
        WQEngineNotifications.QuestVisible -= OnQuestVisible;
        WQEngineNotifications.QuestEvent -= OnQuestEvent;
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    /// <summary>Opens the chosen quest.</summary>
    [Callable]
    public void OnOpenChosen()
    {
        if (oldSelectedCell != null)
            Open(oldSelectedCell);
    }

    public void Populate()
    {
        foreach (var old in itemGrid.GetAllInChildren<QuestLogCell>())
            DestroyNow(old.Owner);
        oldSelectedCell = null;
        var quests = WQQuestManager.Instance?.GetVisibleQuests() ?? [];
        DefaultGroup.Active = quests.Count == 0;
        if (QuestButton.IsVaneWhole)
            defaultText.Key = "Dialogs:Quest_AllTold";
        nameRibbon.Active = quests.Count > 0;
        SelectedQuestNameLabel.Text = "";
        // The golden vane comes first, then what can be collected.
        var ofVane = QuestButton.StoryOfVane;
        foreach (var quest in quests.OrderByDescending(quest => quest == ofVane).ThenByDescending(WQQuestManager.CheckQuest))
            if (!WaitsForParent(quest))
                AddQuestCell(quest);
        itemGrid.Get<Grid>()?.Reposition();
        ShowDots();
        var cards = itemGrid.GetAllInChildren<QuestLogCell>();
        hint.Active = cards.Count > 1;
        var chosen = cards.Find(card => card.Quest == lastSelectedQuest);
        snappedPanel.SelectedItem = chosen.Alive()?.Owner;
        OnQuestLogOpen?.Invoke((quests.Contains(lastSelectedQuest!) ? lastSelectedQuest : quests.FirstOrDefault())?.id ?? "");
    }

    /// <summary>Opens the quest of a card, or collects it if it is done.</summary>
    public void Open(QuestLogCell card)
    {
        snappedPanel.SelectedItem = card.Owner;
        var quest = card.Quest;
        if (quest.runtimeState == ProtoQuestState.Active && WQQuestManager.CheckQuest(quest))
        {
            Collect(quest);
            return;
        }
        if (quest.expired())
        {
            WQQuestManager.Instance?.RemoveExpiredQuest(quest);
            return;
        }
        SetTapOutside(false);
        Owner.Active = false;
        goBack = false;
        OnQuestOpen?.Invoke(quest.id);
        var level = WQLevelManager.CurLevel;
        WQQuestManager.Instance?.ShowDialog(quest, () =>
        {
            // What the same deed has earned elsewhere is collected, too.
            if (quest.runtimeState == ProtoQuestState.Complete && this != null)
                BookNow.Collect(QuestButton.KeyOf(quest), Owner);
            OnRestore(goBack || quest.runtimeState == ProtoQuestState.Complete && level == WQLevelManager.CurLevel && IsMoreDone);
        });
    }

    /// <summary>Collects a quest with what the same deed has earned elsewhere, and shows the next one that is done.</summary>
    private void Collect(ProtoQuest quest)
    {
        WQQuestManager.Instance!.Collect(quest);
        BookNow.Collect(QuestButton.KeyOf(quest), Owner);
        ChooseDone();
        Populate();
    }

    /// <summary>Called when the last of a quest's dialogs has closed.</summary>
    /// <param name="isAsked">Whether the player wants to see the log again: on the way back, or to collect what else is done.</param>
    private void OnRestore(bool isAsked)
    {
        if (this == null)
            return;
        if (!isAsked)
        {
            OnClose();
            return;
        }
        Owner.Active = true;
        SetTapOutside(true);
        if (!goBack)
            ChooseDone();
        Populate();
    }

    private static void ChooseDone() => lastSelectedQuest =
        WQQuestManager.Instance?.GetVisibleQuests().Find(static quest => WQQuestManager.CheckQuest(quest) && !WaitsForParent(quest)) ?? lastSelectedQuest;

    /// <summary>Whether a quest is done but the one before it hasn't been collected yet. Then it isn't shown.</summary>
    private static bool WaitsForParent(ProtoQuest quest) =>
        WQQuestManager.CheckQuest(quest) && WQQuestManager.Instance?.GetQuest(quest.spawnsFrom) is { runtimeState: not ProtoQuestState.Complete } parent
        && WQQuestManager.CheckQuest(parent);

    private void AddQuestCell(ProtoQuest quest)
    {
        var card = Instantiate(CellPrefab, itemGrid);
        card.Active = true;
        card.Get<QuestLogCell>()!.SetQuest(quest);
    }

    private void SetTapOutside(bool enabled)
    {
        if (Get<WQDialog>()?.dialogScrim.Alive()?.Get<WQDismissDialogOnTap>() is { } outside)
            outside.Dialog = enabled ? Owner : null;
    }

    private void SnapCallback(SceneObject panel, SceneObject item)
    {
        if (panel != snappedPanel.Panel.Owner || item.Get<QuestLogCell>() is not { } card || card == oldSelectedCell)
            return;
        if (oldSelectedCell != null)
            oldSelectedCell.SetSelected(false);
        card.SetSelected(true);
        oldSelectedCell = card;
        lastSelectedQuest = card.Quest;
        SelectedQuestNameLabel.Text = card.Quest.GetQuestName() ?? "";
        details.Show(card.Quest, card.NewGroup.Active);
        ShowDots();
    }

    private void ShowDots() => dots.Fill<Sprite, QuestLogCell>(itemGrid.GetAllInChildren<QuestLogCell>(), (dot, card) =>
    {
        dot.color = card == oldSelectedCell ? Chosen : Other;
        dot.Owner.LocalScale = new Vector3(card == oldSelectedCell ? 16f : 11f);
    });

    private void OnQuestVisible(string questId, bool visible)
    {
        if (Owner.Active)
            Populate();
    }

    /// <summary>Keeps the cards in their places: the player may be looking through them.</summary>
    private void OnQuestEvent(string questId, WQQuestEventType news)
    {
        if (itemGrid.GetAllInChildren<QuestLogCell>().Find(card => card.Quest.id == questId) is not { } card)
            return;
        card.ShowProgress();
        if (card == oldSelectedCell)
            details.Show(card.Quest, card.NewGroup.Active);
    }
}
