using QXFamily;
using QXGame;
using QXRanking;

namespace Shopvane;

/// <summary>The rankings of markets, farms and families, with the player's own place in them.</summary>
public class RanklistPanel : Component
{
    /// <summary>The level from which a player can join a family.</summary>
    public const int FamilyLevel = 5;

    public const float TipSeconds = 1.5f;

    private const int TipsPerList = 4;

    private const int PublishersRows = 30;
    private const float PublishersSeconds = 5f;

    private float lastTime;

    public Grid grid;
    public DraggablePanel list;
    public RankSort tabs;

    /// <summary>The player's own row, always in view.</summary>
    public RankTitle offRank;

    public RankPodium podium;
    public Label tipLable;

    /// <summary>Shown in place of a list that is closed: why, and until when.</summary>
    public SceneObject closed;
    public Label closeLabel;

    public static RanklistPanel? instance { get; private set; }

    /// <summary>Why somebody cannot join a family yet.</summary>
    internal static string LevelText => GameText.Of("rank_family_level", FamilyLevel);

    /// <summary>The list that the player wants to see.</summary>
    public RankType cur_type { get; private set; }

    public override void Attached() => instance = this;

    public override void Start()
    {
        WQEngineNotifications.RaiseDeed(DeedKind.RanksSeen);
        if (OnTheFarm.IsFar)
            tabs.Sort(RankType.MARKETLEVEL, RankType.MARKETSELL);
        WQEngineNotifications.AlertManagerUpdate += ShowPrizes;
        ShowPrizes();
        tabs.Find(OnTheFarm.IsFar ? RankType.MARKETLEVEL : RankType.FARMLEVEL)!.Owner.SendMessage("OnClick");
    }

    public override void OnDestroy() => WQEngineNotifications.AlertManagerUpdate -= ShowPrizes;

    public override void Update()
    {
        if (lastTime <= 0f)
            return;
        var before = (int)lastTime;
        lastTime -= Clock.UnscaledDelta;
        if (lastTime <= 0f)
        {
            // The next contest has begun.
            Select(cur_type);
            return;
        }
        if ((int)lastTime != before)
            TellClosed(GameText.Of("rank_closed", WQTime.SecondsAsFormattedString((int)lastTime)));
    }

    public void Select(RankType type)
    {
        cur_type = type;
        Clear();
        tipLable.Text = GameText.Of($"rank_tip_{type}_{(type.IsToCome() ? 0 : Rng.Range(0, TipsPerList))}");
        if (type == RankType.MARKETLEVEL)
            GameCenter.SendPageTypeLog(2, "2", "超市等级排行", "");
        else if (type == RankType.MARKETSELL)
            GameCenter.SendPageTypeLog(2, "3", "日营业额排行", "");
        if (type.IsToCome())
            TellClosed(GameText.Of("rank_soon"));
        else if (type.IsOfFamilies() && WQLevelManager.CurLevel < FamilyLevel)
            TellClosed(LevelText);
        else
        {
            Ask(type);
            StartRoutine(TellOfSilence(type));
        }
    }

    /// <summary>Takes a list of the publisher's.</summary>
    public void GotRankCallback(RankType type, CommonRankData data)
    {
        if (type == cur_type)
            FamilyNetTip.Close();
        if (data.myRank is not { } own)
            return;
        var ranks = RankMgr.Instance;
        ranks.SelfRanks[type] = new PlayerRank(own.rankNum, GameRegister.getPlayerName(), SocialNet.UserID, (int)own.score);
        ranks.mRankList[type] = data.ranks.ConvertAll(row => new PlayerRank(
            row.rankNum, row.nickname.Length > 0 ? row.nickname : GameText.Of("rank_nobody"),
            row.uid == own.uid ? SocialNet.UserID : ulong.TryParse(row.uid, out var id) ? id : 0, (int)row.score));
        Setup(type);
    }

    /// <summary>Shows what is known of a list now.</summary>
    public void Setup(RankType type)
    {
        // The player may have gone on to another one.
        if (type != cur_type || type.IsToCome())
            return;
        var ranks = RankMgr.Instance;
        offRank.Owner.Active = true;
        list.ResetPosition();
        ShowAward(type);
        if (type == RankType.FAMILYLEVEL)
        {
            offRank.Setup(ranks.mSelfFamilyRank);
            podium.Show(ranks.FamilyRanks);
            grid.Fill<RankTitle, FamilyRank>(ranks.FamilyRanks, static (row, family) => row.Setup(family));
            return;
        }
        var isClosed = ranks.mRankValid.TryGetValue(type, out var wait);
        offRank.Setup(type, !isClosed && ranks.SelfRanks.GetValueOrDefault(type) is { } own ? own : new PlayerRank(-1, "", SocialNet.UserID, 0));
        if (isClosed)
        {
            lastTime = wait + 1;
            return;
        }
        var rows = ranks.mRankList.GetValueOrDefault(type) ?? [];
        podium.Show(rows);
        grid.Fill<RankTitle, PlayerRank>(rows, (row, one) => row.Setup(type, one));
    }

    private static void ShowAward(RankType type)
    {
        if (RankAward.All.FirstOrDefault(award => award.Type == type) is { } won)
            WQUIManager.Instance?.OpenCustomDialog<RankAwardPanle>()?.Setup(won);
    }

    /// <summary>Shows where prizes wait. Contests may end while the rankings are open.</summary>
    private void ShowPrizes()
    {
        NotifyManager.Instance.SeePrizes();
        var waiting = RankAward.All.Select(static award => award.Type).ToList();
        foreach (var tab in tabs.All)
            tab.sprite.Active = waiting.Contains(tab.type);
    }

    /// <summary>Tells on an empty page that the server doesn't answer, once the notice that asks to wait has gone.</summary>
    private IEnumerator TellOfSilence(RankType type)
    {
        while (FamilyNetTip.instance != null)
            yield return null;
        if (type == cur_type && !offRank.Owner.Active && !closed.Active)
            TellClosed(GameText.Of("rank_silent"));
    }

    private void TellClosed(string why)
    {
        closed.Active = true;
        closeLabel.Text = why;
    }

    private static void Ask(RankType type)
    {
        if (!GlobalConfigSingleton.UseNewRank || !type.IsOfMarkets())
        {
            FamilyHelper.Send(NetProtocols.C_UI_RANK_VIEW, null, null, "b", (byte)type);
            return;
        }
        FamilyNetTip.Open();
        if (FamilyNetTip.instance is { } tip)
            (tip.timeTick, tip.timeoutCallback) = (PublishersSeconds, FamilyNetTip.TellFailure);
        GameCenter.GetRanksT(type, PublishersRows, "", answer => instance?.GotRankCallback(type, CommonRankData.Parse(answer)));
    }

    private void Clear()
    {
        lastTime = 0f;
        closed.Active = false;
        offRank.Owner.Active = false;
        podium.Clear();
        grid.Fill<RankTitle, PlayerRank>([], static (_, _) => { });
    }
}
