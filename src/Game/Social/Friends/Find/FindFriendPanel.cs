using System.Globalization;

namespace Shopvane;

/// <summary>Finds a player by number, and gives the rewards for inviting others.</summary>
public class FindFriendPanel : Component
{
    public TextField label_input;

    /// <summary>Shows the player who was found.</summary>
    public Haoyoutiao findResult;

    public Label label_myId, label_inviteAmount;

    /// <summary>The rewards of one page.</summary>
    public InviteRewardCard[] rewardObjList = [];

    /// <summary>Lets the player name whoever has invited them. Hidden once that is done.</summary>
    public SceneObject inputInviteIdBtn;

    public override void Start()
    {
        label_myId.Text = SocialNet.UserID.ToString(CultureInfo.InvariantCulture);
        findResult.Owner.Active = false;
        inputInviteIdBtn.Active = !InputInviteIdDialog.IsTold;
        finalizeRewards();
        InviteRewards.Ask(() =>
        {
            if (this != null)
                finalizeRewards();
        });
    }

    [Callable]
    public void OnFindFriend()
    {
        if (Haoyou.ReadNumber(label_input.Text) is not { } id)
            return;
        FriendSettingDialog.Instance?.Ask(Json.ReadMap, user =>
        {
            findResult.Owner.Active = true;
            findResult.Setup(FriendInfo.Read(user));
        }, "logic=Friend&type=3&fid={0}", id);
    }

    [Callable]
    public static void OnInvite() => MFSMainDialog.ShowInstallInviteMFS();

    [Callable]
    public void OnInputInviteId()
    {
        if (WQUIManager.Instance?.OpenCustomDialog<InputInviteIdDialog>() is { } dialog)
            dialog.Get<WQDialog>()!.CloseDelegate += () => inputInviteIdBtn.Alive()?.Active = !InputInviteIdDialog.IsTold;
    }

    internal void receiveReward(int step, Vector3 from)
    {
        InviteRewards.Collect(step, from);
        finalizeRewards();
    }

    /// <summary>Shows the page with the first reward that wasn't collected, or the last page.</summary>
    private void finalizeRewards()
    {
        label_inviteAmount.Text = GameText.Of("invite_so_far", InviteRewards.Came);
        var info = InviteRewards.Collected;
        var next = Array.IndexOf(info, 0);
        var first = Math.Max(0, next < 0 ? info.Length - 1 : next) / rewardObjList.Length * rewardObjList.Length;
        for (var slot = 0; slot < rewardObjList.Length; slot++)
        {
            var step = first + slot;
            rewardObjList[slot].Owner.Active = step < info.Length;
            if (step < info.Length)
                rewardObjList[slot].Setup(this, step, InviteRewards.Ladder[step], InviteRewards.Came, info[step] == 1);
        }
    }
}
