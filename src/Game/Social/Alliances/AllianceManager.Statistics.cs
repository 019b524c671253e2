namespace Shopvane;

/// <summary>What other members see of the player: stars, knights lent and likes.</summary>
public partial class AllianceManager
{
    private const string kCurrenciesStars = "stars", kCurrenciesKnightsDonated = "knightsDonated", kCurrenciesLikes = "playerLikes";
    private const long Week = 7 * 86400;

    /// <summary>Set for players who reach alliances by levelling up. News cards that explain alliances can leave them out.</summary>
    private const string HideAlliancesMOTDKey = "MotdAlliancesNeverShowAgain";

    private static readonly PerGame<List<long>> Donated = new(static () => []);

    /// <summary>How many knights the player has lent in the last seven days.</summary>
    public static long KnightsDonated => KnightsDonatedHistory.Count;

    /// <summary>When the player has lent knights, in Unix seconds, the oldest first.</summary>
    private static List<long> KnightsDonatedHistory => Donated.Value;

    private static int StarsOfPlayer => Math.Min(WQLevelManager.CurLevel, WQProtoDatabase.GetMaxLevel()?.level ?? int.MaxValue);

    /// <summary>Counts a knight whom the player has lent to somebody.</summary>
    public static void TrackDonatedKnight(string receiver)
    {
        KnightSent?.Invoke(receiver);
        KnightsDonatedHistory.Add(WQTime.CurrentUnix());
        UpdatePlayerKnightsDonated();
    }

    public static void ResetKnightsDonated()
    {
        KnightsDonatedHistory.Clear();
        WQGameManager.RequestSaveUserBlob();
    }

    private static void OnLevelUp(WQLevelManager manager, ProtoLevel level)
    {
        UpdatePlayerStars();
        UpdateMyGuildMetaData();
        if (level.level <= AllianceEligibilityLevel)
            InventoryHelper.SetFlag(HideAlliancesMOTDKey, 1);
        if (IsUnlocked && CurrentAlliance is null)
            nextPoll = Math.Min(nextPoll, Clock.RealTime + FirstPoll);
    }

    private static void UpdatePlayerStars()
    {
        if (InAlliance)
            GuildsV2.Player.Currencies.Put(null, null, new OrderedMap { [kCurrenciesStars] = StarsOfPlayer }, null);
    }

    private static void UpdatePlayerKnightsDonated()
    {
        if (CurrentAlliance is not { } alliance)
            return;
        KnightsDonatedHistory.RemoveAll(static time => time <= WQTime.CurrentUnix() - Week);
        WQGameManager.RequestSaveUserBlob();
        GuildsV2.Player.Currencies.Put(null, alliance.Id, new OrderedMap { [kCurrenciesKnightsDonated] = KnightsDonated }, null);
        UpdateMyGuildMetaData();
    }

    private static void UpdateMyGuildMetaData()
    {
        if (CurrentAlliance is { } alliance)
            GuildsV2.Guild.MetaGroup.Put(alliance.Id, kMetaGroupMembersData, new OrderedMap
            {
                [LocalPlayerId] = new OrderedMap
                {
                    [kCurrenciesStars] = StarsOfPlayer,
                    [kCurrenciesKnightsDonated] = KnightsDonated,
                    [kCurrenciesLikes] = SocialManager.Instance?.NumFriendsWhoLikeMe ?? 0,
                },
            }, null);
    }
}
