namespace Shopvane;

/// <summary>Somebody has a new quest for the player.</summary>
public class QuestIntroDialog : WQQuestDialog
{
    public Label TitleLabel;
    public Label DescriptionLabel;
    public Label GiverName;
    public SceneObject npcContainer;

    private Action? _action;

    public override void Setup(ProtoQuest quest, WQQuestDialogType dialogType, Action? closeCallback)
    {
        TitleLabel.Text = quest.GetQuestIntroName() ?? "";
        DescriptionLabel.Text = quest.GetQuestIntroDescription() ?? "";
        GiverName.Text = QuestGiver.NameOf(quest) ?? "";
        _action = closeCallback;
        QuestGiver.Show(quest, npcContainer, quest.giverIntroAnimation);
    }

    [Callable]
    public void OnContinueButtonClick() => WQUIManager.CloseDialog(Owner);

    /// <summary>Goes on with the quest at once, however the dialog closes.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        var next = _action;
        _action = null;
        next?.Invoke();
    }
}
