using System.Globalization;

namespace Shopvane;

/// <summary>Finds a player by number, and gives the rewards for inviting others.</summary>
public class FindFriendPanel : Component
{
    private const string Received = "QxReceiveInvite";

    public TextField label_input;

    /// <summary>Shows the player who was found.</summary>
    public Haoyoutiao findResult;

    public Label label_myId, label_inviteAmount;

    /// <summary>The rewards of one page.</summary>
    public InviteRewardCard[] rewardObjList = [];

    /// <summary>Lets the player name whoever has invited them. Hidden once that is done.</summary>
    public SceneObject inputInviteIdBtn;

    /// <summary>How many players have come because this one has invited them.</summary>
    private int inviteFriendAmount;

    private static List<InviteReward> Ladder => IAPManager_New.InviteRewardList;

    /// <summary>For each reward, 1 if the player has collected it.</summary>
    private static int[] receiveInfo
    {
        get
        {
            var saved = Json.Read(Prefs.GetString(Received)) as List<object?> ?? [];
            return [.. Ladder.Select((_, step) => step < saved.Count && saved[step] is 1L ? 1 : 0)];
        }
    }

    public override void Start()
    {
        label_myId.Text = SocialNet.UserID.ToString(CultureInfo.InvariantCulture);
        findResult.Owner.Active = false;
        inputInviteIdBtn.Active = !InputInviteIdDialog.IsTold;
        finalizeRewards();
        if (GameCenter.Sdk is { } publisher)
            publisher.getInviteFriendAmount(answer =>
            {
                if (this == null)
                    return;
                inviteFriendAmount = SavedValue.Read(Json.ReadMap(answer) ?? [], "data", 0);
                finalizeRewards();
            });
    }

    [Callable]
    public void OnFindFriend()
    {
        if (!long.TryParse(label_input.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
        {
            Haoyou.Tell(GameText.Of("invite_number"));
            return;
        }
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

    /// <summary>Gives a reward, if it was earned and not collected yet.</summary>
    internal void receiveReward(int step, Vector3 from)
    {
        var info = receiveInfo;
        if (info[step] == 1 || Ladder[step].invite > inviteFriendAmount)
            return;
        info[step] = 1;
        Prefs.SetString(Received, Json.Write(info.Select(static object? (one) => (long)one).ToList()));
        Prizes.Give(Ladder[step].itemId, Ladder[step].GrownAmount, "inviteReward", from);
        WQGameManager.RequestSaveUserBlob();
        finalizeRewards();
    }

    /// <summary>Shows the page with the first reward that wasn't collected, or the last page.</summary>
    private void finalizeRewards()
    {
        label_inviteAmount.Text = GameText.Of("invite_so_far", inviteFriendAmount);
        var info = receiveInfo;
        var next = Array.IndexOf(info, 0);
        var first = Math.Max(0, next < 0 ? info.Length - 1 : next) / rewardObjList.Length * rewardObjList.Length;
        for (var slot = 0; slot < rewardObjList.Length; slot++)
        {
            var step = first + slot;
            rewardObjList[slot].Owner.Active = step < info.Length;
            if (step < info.Length)
                rewardObjList[slot].Setup(this, step, Ladder[step], inviteFriendAmount, info[step] == 1);
        }
    }
}
