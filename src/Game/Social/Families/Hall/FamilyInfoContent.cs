using QXNet;
using QXGame;

namespace QXFamily;

/// <summary>The page with the family's level and members, its skills, and its board.</summary>
public class FamilyInfoContent : Component
{
    private const string NEWS_EVERYDAY = "Family_NEWSEVERYDAY", Morning = "08:00:00 AM", Monday = "1", Interval = "01:00:00";
    private const string Notice = "[通知]:", Announcement = "[公告]:";
    private const int MostLines = 50, FirstHour = 8;

    public Label familyExp, familyLevel, familyId, familyLeader, members;
    public Slider slider;
    public SceneObject inviteBtn, holds;
    public Grid grid, newsTable;

    /// <summary>Seconds from one tip to the next.</summary>
    public float interval = 10f;

    private readonly List<(NewsType Type, string Text)> board = [];
    private bool firstOpen = true;

    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    public override void OnEnable()
    {
        if (!firstOpen)
            FamilyHelper.Send(NetProtocols.C_UI_ALLY_INFORMATION_VIEW);
        StartRoutine(GiveTips());
    }

    public override void Start()
    {
        firstOpen = false;
        Family.refreshFamilyInfoCallback += SetUp;
        SetUp(Family.mFamilyInfo);
    }

    public override void OnDestroy() => Family.refreshFamilyInfoCallback -= SetUp;

    [Callable]
    public static void OnInvite()
    {
        if (Family.mFamilyInfo.HasRoom)
            WQUIManager.Instance?.OpenCustomDialog<FamilyInvite>();
        else
            MarketTools.Notice("family_full");
    }

    public void SetUp(FamilyInfo info)
    {
        var next = FamilyConfManager.getLevelConf(info.level + 1);
        familyExp.Text = next is null ? $"{info.prosperity:N0}" : $"{info.prosperity:N0} / {next.needContri:N0}";
        slider.Value = next is null ? 1f : (float)info.prosperity / next.needContri;
        familyLevel.Text = $"{info.level}";
        var leader = info.leaderId == SocialNet.UserID ? GameRegister.getPlayerName() : info.leaderName;
        familyLeader.Text = VLoc.T2("Dialogs", "Family_Leads", "name", leader) ?? "";
        members.Text = VLoc.T2("Dialogs", "Family_MembersOf", "count", info.memberAmount, "most", info.memberAmountLimit) ?? "";
        familyId.Text = VLoc.T2("Dialogs", "Family_PlaceOf", "place", info.familyRank) ?? "";
        inviteBtn.Active = Family.mSelf.job <= FamilyJob.SECOND;
        holds.Active = !inviteBtn.Active;
        foreach (var skill in grid.Owner.GetAllInChildren<FamilySkill>(includeInactive: false))
            skill.SetUp(info.level);
        board.Clear();
        foreach (var line in info.familyNews)
            if (line.Contains(Notice))
                Pin(NewsType.TONGZHI, line.Replace(Notice, ""));
            else if (line.Contains(Announcement))
                Pin(NewsType.GONGGAO, line.Replace(Announcement, ""));
        AddLocalNews();
        ShowBoard();
    }

    /// <summary>Adds the announcements of every morning and of Mondays.</summary>
    private void AddLocalNews()
    {
        var now = Clock.LocalNow;
        if (now.Hour < FirstHour)
            return;
        var ofTheWeek = now.DayOfWeek == DayOfWeek.Monday ? FamilyConfManager.GetNews(Morning, Monday) : [];
        foreach (var line in FamilyConfManager.GetNews(Morning, null).Concat(ofTheWeek))
            Pin(NewsType.GONGGAO, VLoc.T("Dialogs", line.content) ?? "");
        Prefs.SetString(NEWS_EVERYDAY, $"{now:yyyy-MM-dd}");
    }

    /// <summary>Puts a line on top of the board.</summary>
    private void Pin(NewsType type, string text)
    {
        board.RemoveAll(line => line.Text == text);
        board.Insert(0, (type, text));
        if (board.Count > MostLines)
            board.RemoveAt(MostLines);
    }

    private void ShowBoard() => newsTable.Fill<FamilyNews, (NewsType Type, string Text)>(board, static (sheet, line) => sheet.Show(line.Type, line.Text));

    private IEnumerator GiveTips()
    {
        while (true)
        {
            yield return Wait.Seconds(interval);
            if (FamilyConfManager.GetTips(Interval) is not { Count: > 0 } tips)
                continue;
            Pin(NewsType.TISHI, VLoc.T("Dialogs", Rng.Pick(tips).content) ?? "");
            ShowBoard();
        }
    }
}
