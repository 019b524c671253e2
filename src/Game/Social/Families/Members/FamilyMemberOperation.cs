using QXGame;

namespace QXFamily;

/// <summary>The menu for a member: all others can visit and befriend them, and a leader or deputy above them can change their job.</summary>
public class FamilyMemberOperation : Component
{
    private const int Removed = -1;

    /// <summary>The size of the menu, with a small margin.</summary>
    private static readonly Vector2 Room = new(520f, 192f);

    public Label title, job;
    public Sprite face;
    public SceneObject opePanel, befriend, raise, lower, remove;

    private FamilyMember member;

    private static FamilyMember Self => FamilyInfoMgr.Instance.mSelf;

    public void SetUp(FamilyMember of)
    {
        member = of;
        (title.Text, job.Text) = (of.name, FamilyMemberItem.JobName(of.job));
        IconManager.Show(of.faceIcon, face);
        befriend.Active = FriendSystemServerManager.Instance?.IsStranger((int)of.id) == true;
        raise.Active = lower.Active = remove.Active = Self.job <= FamilyJob.SECOND && Self.job < of.job;
        SetPos(Pointer.Position);
    }

    /// <summary>Opens the member's card. If they are no friend, it shows what the family knows of them.</summary>
    [Callable]
    public void OnView()
    {
        WQUIManager.CloseDialog(Owner);
        var id = $"{member.id}";
        var isHere = member.timeLastLogin == FamilyMember.IsHere;
        FriendInfoDialogScript.Open(
            Haoyou.friendInfoDic.GetValueOrDefault(id)
            ?? new FriendInfo(id, member.name, member.faceIcon, member.level, canSteal: false, online: isHere) { vip = member.vip });
    }

    [Callable]
    public void OnVisit()
    {
        if (MarketVisitOthersManager.Visit(member.id, VisitFocusArea.Market))
            WQUIManager.Instance?.CloseAllDialogs(immediately: false);
    }

    [Callable]
    public void OnAddFriend()
    {
        FriendSystemServerManager.Instance?.AddFriend(member.id, initiative: true);
        MarketTools.Notice("friend_added");
        befriend.Active = false;
    }

    [Callable]
    public void OnRaise()
    {
        var next = member.job - 1;
        if (next == FamilyJob.LEADER)
            Question.Ask(member.name, GameText.Of("member_hand_over"), () => Change((int)next, "member_up_done"), picture: "alliance", isLoss: true);
        else
            Change((int)next, "member_up_done");
    }

    [Callable]
    public void OnLower()
    {
        if (member.job == FamilyJob.NORMAL)
            MarketTools.Notice("member_lowest");
        else
            Change((int)member.job + 1, "member_down_done");
    }

    [Callable]
    public void OnRemove() => Question.Ask(
        member.name, GameText.Of("member_out_sure"), () => Change(Removed, "member_out_done"), picture: "alliance", isLoss: true);

    /// <summary>Puts the menu below the touch, but wholly on the screen.</summary>
    private void SetPos(Vector2 touch)
    {
        var (side, edge) = ((new Vector2(Screen.UnitWidth, Screen.UnitHeight) - Room) / 2f, new Vector2(Screen.Width, Screen.Height) / 2f);
        var place = (touch - edge) / Screen.PixelsPerUnit - new Vector2(0f, Room.Y / 2f);
        opePanel.LocalPosition = new Vector3(Vector2.Clamp(place, -side, side), 0f);
    }

    private void Change(int newJob, string done) => FamilyHelper.Send(NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE, _ =>
    {
        MarketTools.Notice(done);
        if (this != null)
            WQUIManager.CloseDialog(Owner);
        FamilyHelper.Send(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW);
    }, null, "lb", member.id, newJob);
}
