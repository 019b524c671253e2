using QX.Vdk.VLocalization;

namespace Shopvane;

/// <summary>The present for signing in. Whatever closes it, the player has it then.</summary>
public class FBConnectRewardDialog : Component
{
    public Label RewardLabel;
    public Sprite RewardIcon;

    public override void Start() => RewardLabel.Text = VLoc.T2("Dialogs", "FBConnectReward_Reward", "amount", SocialManager.GetFBIncentiveCrownAmount) ?? "";

    [Callable]
    public void OnCollect() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnDialogClosing() => SocialManager.GrantFBIncentiveRewards(RewardIcon.Owner.Position);
}
