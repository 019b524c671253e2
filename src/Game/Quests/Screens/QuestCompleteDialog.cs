namespace Shopvane;

/// <summary>A quest is done: thanks, fireworks for more than a small deed, and the reward that flies to the player.</summary>
public class QuestCompleteDialog : WQQuestDialog, IHardwareBackButtonHandler
{
    private const string CollectSound = "sndQuestComplete";

    /// <summary>Coins that are worth fireworks.</summary>
    private const int LargePay = 1000;

    public Label titleLabel;
    public Label descriptionLabel;
    public Label buttonLabel;

    /// <summary>The list. Its first child is the template of all rewards.</summary>
    public Grid rewards;

    public SceneObject heroArtContainer;

    /// <summary>Rays across the whole screen.</summary>
    public SceneObject shine;

    public Firework[] fireworks = [];

    /// <summary>The reward, which flies away when it is collected.</summary>
    public SceneObject? tweenContainer;

    public SceneObject? tweenTarget;

    private ProtoQuest? _quest;
    private Action? _action;
    private bool _isClosing, _closeInitiated;
    private Vector3 _startPosition, _startScale;

    public override void Awake()
    {
        if (tweenContainer != null)
            (_startPosition, _startScale) = (tweenContainer.LocalPosition, tweenContainer.LocalScale);
    }

    /// <summary>May be called again for the next quest, while the dialog is still open for the last one.</summary>
    /// <param name="closeCallback">Pays the reward; null if the player already has it.</param>
    public override void Setup(ProtoQuest quest, WQQuestDialogType dialogType, Action? closeCallback)
    {
        (_quest, _action) = (quest, closeCallback);
        _isClosing = _closeInitiated = false;
        if (tweenContainer != null)
            (tweenContainer.LocalPosition, tweenContainer.LocalScale) = (_startPosition, _startScale);
        titleLabel.Text = quest.GetQuestName() ?? "";
        descriptionLabel.Text = quest.GetQuestOutroDescription() ?? "";
        buttonLabel.Key = closeCallback is null ? "Dialogs:OK" : "Dialogs:Quest_Collect";
        QuestGiver.Show(quest, heroArtContainer, quest.giverCompletionAnimation);
        // The end of a story and a piece of the vane bring more than coins and experience.
        var isGreat = quest.rewards.Any(static reward => reward.amount >= LargePay || reward.Id != InventoryHelper.SoftCurrency && reward.Id != "xp");
        shine.Active = isGreat;
        foreach (var firework in fireworks)
            firework.Enabled = isGreat;
        rewards.Fill<maintaskRewardItem, MainTaskReward>(quest.Pay(), static (cell, reward) => cell.SetUp(reward));
    }

    [Callable]
    public void OnContinueButtonClick() => CollectReward();

    /// <summary>The back key collects too.</summary>
    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        CollectReward();
        flags.BackButtonEnabled = true;
        flags.CloseDialogInEngine = false;
    }

    /// <summary>
    /// Collects the reward, once for each quest. A player who already has it can go on at once, and only its picture flies. Otherwise it is paid as it lands,
    /// and the next quest may follow. Until then the dialog stays: the book would offer the reward again, and the next dialog cover what the player does.
    /// </summary>
    public void CollectReward()
    {
        if (_closeInitiated)
            return;
        _closeInitiated = true;
        WQSoundManager.Instance?.PlaySoundEvent(_quest is { completeSoundId: { Length: > 0 } own } ? own : CollectSound);
        if (tweenContainer == null || tweenTarget == null)
        {
            Terminate();
            return;
        }
        var (reward, goal, isPaid) = (tweenContainer, tweenTarget.Position, _action is null);
        if (isPaid)
        {
            reward.SetParent(Get<WQDialog>()!.dialogContainer!.Parent);
            WQUIManager.CloseDialog(Owner);
        }
        new Sequence(reward, realTime: true)
            .Append(Tween.Scale(reward, reward.LocalScale * 1.5f, 0.5f).With(Ease.InOutElastic))
            .Append(Tween.WorldX(reward, goal.X, 0.5f).With(Ease.InBack))
            .Insert(0.75f, Tween.WorldY(reward, goal.Y, 0.25f).With(Ease.InExpo))
            .Then(() =>
            {
                if (isPaid)
                    Destroy(reward);
                Terminate();
            });
    }

    private void Terminate()
    {
        _isClosing = true;
        // The next quest of the line may use this dialog again.
        var (quest, next) = (_quest, _action);
        _action = null;
        next?.Invoke();
        if (quest is not null)
            WQEngineNotifications.RaiseQuestEvent(quest.id, WQQuestEventType.COMPLETE);
        if (_isClosing && this != null)
            WQUIManager.CloseDialog(Owner);
    }
}
