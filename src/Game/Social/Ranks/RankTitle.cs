using System.Globalization;
using QXFamily;
using QXRanking;

namespace Shopvane;

/// <summary>A row in a list of the best, or the player's own above it.</summary>
public class RankTitle : Component
{
    private const string Unknown = "?";

    /// <summary>How much room the value leaves for the picture of what it counts.</summary>
    private const float RoomOfUnit = 32f;

    private static readonly string[] Medals = ["medal-gold", "medal-silver", "medal-bronze"];

    private RankType rantype;
    private ulong player;
    private FriendInfo? friend;

    public Sprite ground, rankIcon;
    public Label tilePaiming, tileJiazuming, tileJiazudengji, tileFanrongdu;

    /// <summary>The face of another player, the player's own as it is dressed now, and a family's crest. One of them is shown.</summary>
    public Sprite face;
    public SceneObject ownFace;
    public FamilyCrest crest;

    /// <summary>Shown on a player who can be visited.</summary>
    public SceneObject way;

    /// <summary>The picture of what the value counts.</summary>
    public Sprite unit;

    /// <summary>The marks of the praise level.</summary>
    public Sprite[] market_level = [];

    public void Setup(RankType type, PlayerRank row)
    {
        (rantype, player, friend) = (type, row.playerId, null);
        var isOwn = player == SocialNet.UserID;
        var name = isOwn ? GameRegister.getPlayerName() : row.playerName;
        Write(row.playerRank, name, GameText.Of("VFriendNo", player), row.value.ToString("N0", CultureInfo.InvariantCulture));
        ground.SetSprite(isOwn ? "card-selected" : "card", keepOldScale: true);
        unit.SetSpriteToFit(UnitOf(type));
        ShowPraise(type == RankType.MARKETLEVEL ? row.value : -1);
        crest.Owner.Active = false;
        ownFace.Active = isOwn;
        // Rows are reused: until the answer comes, this one would show somebody else's face.
        face.Owner.Active = false;
        if (!isOwn)
            ShowFace();
    }

    /// <param name="row">The family; null for a player without one.</param>
    public void Setup(FamilyRank? row)
    {
        (rantype, player, friend) = (RankType.FAMILYLEVEL, 0, null);
        ShowPraise(-1);
        ShowUnit(false);
        var family = row is { familyRank: >= 0 } ? row : null;
        face.Owner.Active = false;
        ownFace.Active = family is null;
        crest.Owner.Active = family is not null;
        if (family is null)
        {
            Write(-1, Unknown, GameText.Of("rank_no_family"), Unknown);
            return;
        }
        Write(family.familyRank, family.familyName, GameText.Of("VLevel", family.familyLevel), family.familyLeaderName);
        crest.Show(family.familyName);
    }

    /// <summary>Offers a visit to another player. A player without a place in a list of the families learns how to get one.</summary>
    [Callable]
    public void OnClick()
    {
        if (rantype != RankType.FAMILYLEVEL && player != SocialNet.UserID)
            OfferVisit();
        else if (rantype != RankType.FARMLEVEL)
            TellOfFamilies();
    }

    /// <summary>Offers a visit to the other player's market or, from the farm, to their farm.</summary>
    private void OfferVisit()
    {
        if (!way.Active || friend is not { } host)
            return;
        Question.Ask(host.name, GameText.Of(OnTheFarm.IsFar ? "rank_visit_market" : "rank_visit_farm", host.name), () =>
        {
            if (!OnTheFarm.IsFar)
                Haoyou.Visit(host);
            else if (MarketVisitOthersManager.Visit(player, VisitFocusArea.Market))
                WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        }, "ui_Visit", IconManager.getIconById(host.face)?.iconname);
    }

    private void TellOfFamilies()
    {
        if (!FamilyInfoMgr.Instance.HasFamily)
            Question.Ask(GameText.Of("ui_Family"), GameText.Of("rank_join_family"), Join, picture: "alliance");
        else if (RankMgr.Instance.SelfRanks.GetValueOrDefault(rantype) is { playerRank: >= 0 })
            return;
        else if (rantype == RankType.FAMILYPERSONCONTRIBUTTION)
            ToasterHelper.ShowInfoToaster(GameText.Of("rank_how_to_help"), RanklistPanel.TipSeconds);
        else if (rantype == RankType.FAMILYREDPACK)
            ToasterHelper.ShowInfoToaster(GameText.Of("rank_how_to_give"), RanklistPanel.TipSeconds);
    }

    private static void Join()
    {
        if (WQLevelManager.CurLevel < RanklistPanel.FamilyLevel)
            ToasterHelper.ShowInfoToaster(RanklistPanel.LevelText, RanklistPanel.TipSeconds);
        else
            FamilyHelper.TryEnterFamily();
    }

    private static string UnitOf(RankType type) => type switch
    {
        RankType.FARMLEVEL => "level-star",
        RankType.MARKETSELL => "coin",
        RankType.FAMILYPERSONCONTRIBUTTION => "1f91d",
        RankType.FAMILYREDPACK => "red-packet",
        _ => "praise",
    };

    private void Write(int rank, string name, string second, string value)
    {
        var hasMedal = rank is >= 1 and <= 3;
        way.Active = false;
        rankIcon.Owner.Active = hasMedal;
        if (hasMedal)
            rankIcon.SetSpriteToFit(Medals[rank - 1]);
        tilePaiming.Text = hasMedal ? "" : rank < 0 ? Unknown : $"{rank}";
        (tileJiazuming.Text, tileJiazudengji.Text, tileFanrongdu.Text) = (name, second, value);
    }

    private void ShowPraise(int praise)
    {
        var level = praise < 0 ? null : MarketConfManager.instance!.GetMarketPriseLevelConfByPriseLevel(MarketConfManager.instance.GetPriseLevel(praise));
        ShowUnit(level is null);
        PraiseMarks.Show(market_level, level);
    }

    private void ShowUnit(bool isShown)
    {
        unit.Owner.Active = isShown;
        var value = tileFanrongdu.Owner;
        value.LocalPosition = value.LocalPosition with { X = unit.Owner.LocalPosition.X + (isShown ? -RoomOfUnit / 2f : RoomOfUnit / 2f) };
    }

    private void ShowFace()
    {
        var asked = player;
        RankedPlayers.Find(asked, found =>
        {
            // Meanwhile the row may show somebody else, or be gone.
            if (this == null || player != asked)
                return;
            friend = found;
            way.Active = OnTheFarm.IsFar ? MarketVisitOthersManager.GetOthersInfoByUid(player) is not null : found.id != FriendInfo.NoId;
            face.Owner.Active = true;
            IconManager.PopulateFriendHead(found, face);
        });
    }
}
