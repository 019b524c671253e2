using QXNet;

namespace QXFamily;

/// <summary>A member's row. A press on somebody else's opens the menu for that member.</summary>
public class FamilyMemberItem : Component
{
    private static readonly string[] Jobs = ["leader", "deputy", "elder", "expert", "member"];

    public Sprite bg, roleIcon, jobSign, online;
    public SceneObject own;
    public Label roleName, roleLevel, roleJob, rolepropersity, roleLastLogin;

    public FamilyMember role { get; private set; }

    public void SetUp(FamilyMember member)
    {
        role = member;
        var isOwn = member.id == SocialNet.UserID;
        bg.SetSprite(isOwn ? "card-selected" : "card", keepOldScale: true);
        own.Active = isOwn;
        roleIcon.Owner.Active = !isOwn;
        if (!isOwn)
            IconManager.Show(member.faceIcon, roleIcon);
        roleName.Text = isOwn ? GameRegister.getPlayerName() : member.name;
        roleLevel.Text = $"{(isOwn ? WQLevelManager.CurLevel : member.level)}";
        rolepropersity.Text = $"{member.prosperity:N0}";
        roleJob.Text = JobName(member.job);
        jobSign.Owner.Active = member.job < FamilyJob.NORMAL;
        if (jobSign.Owner.Active)
            jobSign.SpriteName = SignOf(member.job);
        online.SpriteName = member.timeLastLogin == FamilyMember.IsHere ? "dot-online" : "dot-away";
        roleLastLogin.Text = GetShowTime(member.timeLastLogin);
    }

    public static string JobName(FamilyJob job) => Enum.IsDefined(job) ? GameText.Of("job_" + Jobs[(int)job]) : "";

    /// <summary>The job as a sentence names it. In Chinese, the list's word for members is no noun.</summary>
    public static string JobInSentence(FamilyJob job) => job == FamilyJob.NORMAL ? GameText.Of("job_member_noun") : JobName(job);

    public static string SignOf(FamilyJob job) => "job-" + Jobs[(int)job];

    public static string GetShowTime(int seconds) => seconds switch
    {
        FamilyMember.IsHere => GameText.Of("seen_now"),
        > 86400 => GameText.Of("seen_days", seconds / 86400),
        > 3600 => GameText.Of("seen_hours", seconds / 3600),
        > 60 => GameText.Of("seen_minutes", seconds / 60),
        >= 2 => GameText.Of("seen_seconds", seconds),
        _ => GameText.Of("seen_second"),
    };

    [Callable]
    public void OnClick()
    {
        if (role.id != SocialNet.UserID)
            WQUIManager.Instance?.OpenCustomDialog<FamilyMemberOperation>()?.SetUp(role);
    }
}
