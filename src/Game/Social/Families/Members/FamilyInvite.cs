using QXGame;

namespace QXFamily;

/// <summary>Lists the friends whom the leader or a deputy can invite to the family.</summary>
public class FamilyInvite : Component
{
    public Grid grid;

    /// <summary>Shown when all friends belong to the family.</summary>
    public SceneObject nobody;

    private readonly HashSet<ulong> asked = [];

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    /// <summary>Friends may have joined since the game last heard who belongs to the family.</summary>
    public override void Start()
    {
        Family.openFamilMemberCallback += Show;
        Show(Family.mFamilyMember);
        FmRequest.Send(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW);
    }

    public override void OnDestroy() => Family.openFamilMemberCallback -= Show;

    public void Invite(FriendInfo friend) => Ask(friend, () =>
    {
        asked.Add(friend.Uid);
        if (this != null)
            Show(Family.mFamilyMember);
    });

    /// <summary>Invites somebody to the player's family, if there is room. The server doesn't answer that.</summary>
    /// <param name="sent">Called when the invitation is on its way.</param>
    public static void Ask(FriendInfo friend, Action? sent = null) => FmRequest.WhenConnected(() =>
    {
        if (Family is { HasFamily: true, mFamilyInfo.HasRoom: false })
        {
            MarketTools.Notice("family_full");
            return;
        }
        FmRequest.Send(NetProtocols.C_UI_ALLY_INVITE, "us", friend.Uid, Family.mFamilyInfo.name);
        MarketTools.Notice("invite_sent");
        sent?.Invoke();
    });

    private void Show(IReadOnlyList<FamilyMember> members)
    {
        var others = Haoyou.friendInfoDic.Values
            .Where(friend => friend is { IsBuiltIn: false, Uid: > 0 } && !members.Any(member => member.id == friend.Uid))
            .ToList();
        nobody.Active = others.Count == 0;
        grid.Fill<FamilyInviteItem, FriendInfo>(others, (row, friend) => row.SetUp(this, friend, asked.Contains(friend.Uid)));
    }
}
