using QXGame;

namespace QXFamily;

/// <summary>The list of members. Its headers sort it, and reverse the order at the next press.</summary>
public class FamilyMemberContent : Component
{
    public Grid grid;
    public DraggablePanel dragpanel;
    public SceneObject leave, dissolve;

    /// <summary>Tells a leader how to leave a family with other members.</summary>
    public SceneObject handOver;

    private SortOrder sortOrder = SortOrder.DECREASE;
    private SortType? sortType;
    private bool isTurned;

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    public override void OnEnable() => FamilyHelper.Send(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW);

    public override void Awake() => Family.openFamilMemberCallback += SetUpMember;

    /// <summary>Shows the members who are known already: the server may be slow, or not answer at all.</summary>
    public override void Start() => SetUpMember(Family.mFamilyMember);

    public override void OnDestroy() => Family.openFamilMemberCallback -= SetUpMember;

    public void Sort(FamilyMemberSort header)
    {
        (sortType, isTurned) = (header.type, sortOrder == SortOrder.INCREASE);
        foreach (var other in header.Owner.Parent!.GetAllInChildren<FamilyMemberSort>(includeInactive: true))
            other.Show(other == header ? sortOrder : null);
        dragpanel.ResetPosition();
        SetUpMember(Family.mFamilyMember);
        sortOrder = 1 - sortOrder;
    }

    [Callable]
    public static void QuitFamily() => AskToLeave("family_leave");

    [Callable]
    public static void DissolveFamily() => AskToLeave("family_dissolve");

    private static void AskToLeave(string question)
    {
        var prizes = FamilyGifts.HasEarned ? "\n" + GameText.Of("family_prizes_wait") : "";
        Question.Ask(Family.mFamilyInfo.name, GameText.Of(question) + prizes, Leave, picture: "alliance", isLoss: true);
    }

    private static void Leave() => FamilyHelper.Send(NetProtocols.C_UI_ALLY_SELF_EXIT, static _ =>
    {
        Family.QuitOrRemoveFamily();
        WQGameManager.RequestSaveUserBlob();
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
    });

    private void SetUpMember(IReadOnlyList<FamilyMember> members)
    {
        // The leader can't leave while there are other members.
        handOver.Active = members.Count > 1 && Family.mSelf.job == FamilyJob.LEADER;
        leave.Active = members.Count > 1 && !handOver.Active;
        dissolve.Active = members.Count == 1;
        IReadOnlyList<FamilyMember> sorted = sortType is not { } type ? members
            : [.. isTurned ? members.OrderByDescending(member => ValueOf(member, type)) : members.OrderBy(member => ValueOf(member, type))];
        grid.Fill<FamilyMemberItem, FamilyMember>(sorted, static (row, member) => row.SetUp(member));
    }

    private static int ValueOf(FamilyMember member, SortType type) => type switch
    {
        SortType.LEVEL => member.level,
        SortType.JOB => (int)member.job,
        SortType.PROSPERITY => member.prosperity,
        _ => member.timeLastLogin,
    };
}
