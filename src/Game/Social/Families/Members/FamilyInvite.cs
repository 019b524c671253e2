using QXGame;

namespace QXFamily;

/// <summary>Lists the friends whom the leader or a deputy can invite to the family.</summary>
public class FamilyInvite : Component
{
    public Grid grid;

    private readonly HashSet<ulong> asked = [];

    public override void Start() => Show();

    public void Invite(FriendInfo friend) => FmRequest.WhenConnected(() =>
    {
        asked.Add(friend.Uid);
        FmRequest.Send(NetProtocols.C_UI_ALLY_INVITE, "us", friend.Uid, FamilyInfoMgr.Instance.mFamilyInfo.name);
        MarketTools.Notice("invite_sent");
        if (this != null)
            Show();
    });

    private void Show()
    {
        var members = FamilyInfoMgr.Instance.mFamilyMember;
        var others = Haoyou.friendInfoDic.Values
            .Where(friend => friend is { IsBuiltIn: false, Uid: > 0 } && !members.Exists(member => member.id == friend.Uid))
            .ToList();
        grid.Fill<FamilyInviteItem, FriendInfo>(others, (row, friend) => row.SetUp(this, friend, asked.Contains(friend.Uid)));
    }
}
