namespace Shopvane;

/// <summary>Hands out the prize for everybody who has collected enough points. However the window closes, it pays once.</summary>
public class EventBonusRewardDialog : Component
{
    public Sprite RewardIcon;
    public Label BodyTextLabel, RewardName;

    private ProtoQuest? quest;

    public void Setup(ProtoQuest bonus)
    {
        quest = bonus;
        var reward = bonus.rewards[0];
        RewardIcon.SetSpriteToFit(Prize.PictureOf(reward.item!, reward.amount));
        RewardName.Text = Prize.TextOf(reward.item!, reward.amount);
        BodyTextLabel.Text = VLoc.T2("Dialogs", "Event003_BonusReward_Body", "itemName", RewardName.Text) ?? "";
    }

    [Callable]
    public void OnTapCollect() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnDialogClosing()
    {
        if (quest is not { runtimeState: ProtoQuestState.Active } bonus || !bonus.AreTasksComplete())
            return;
        quest = null;
        WQQuestManager.Instance?.CompleteQuest(bonus, shouldGrantRewards: false);
        Prizes.Give(bonus.rewards[0].item!, bonus.rewards[0].amount, "EventBonus", RewardIcon.Owner.Position);
    }
}
