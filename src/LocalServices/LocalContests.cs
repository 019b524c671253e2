using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Ends the contests: for takings every night, all others with the week. If the player has a rank, a message brings the prize.</summary>
internal static class LocalContests
{
    private const string Takings = "RankedTakings", TakingsDay = "RankedTakingsOn", Week = "RankedWeek";

    /// <summary>Notes the day's takings after the player has sold something.</summary>
    public static void NoteTakings()
    {
        EndThoseThatAreOver();
        Prefs.SetInt(TakingsDay, SuperMarketMgr.Instance.IncomeDay);
        Prefs.SetInt(Takings, SuperMarketMgr.Instance.mTodayIncome);
    }

    public static void EndThoseThatAreOver()
    {
        var now = Clock.LocalNow;
        if (Prefs.GetInt(TakingsDay) is > 0 and var day && day < Valley.DayOf(now))
        {
            Award(RankType.MARKETSELL, Prefs.GetInt(Takings), DateTime.MinValue.AddDays(day + 1).AddSeconds(-1));
            ValleyBook.Instance!.NoteTakings(Prefs.GetInt(Takings));
            Prefs.DeleteKey(TakingsDay);
        }
        var (known, week) = (Prefs.GetInt(Week), Valley.WeekOf(now));
        if (!Valley.IsOver(known, week))
            return;
        Prefs.SetInt(Week, week);
        if (known == 0 || known > week)
            return;
        Award(RankType.MARKETLEVEL, LocalRanks.Own(RankType.MARKETLEVEL), now);
        Award(RankType.FARMLEVEL, LocalRanks.Own(RankType.FARMLEVEL), now);
        if (FamilyBook.Instance is not { Own: not null } family)
            return;
        // At the first start on a Monday, this runs before the family has begun its day.
        family.EndWeekThatIsOver();
        Tell(RankType.FAMILYLEVEL, family.Place);
        var end = DateTime.MinValue.AddDays(week).AddSeconds(-1);
        Award(RankType.FAMILYPERSONCONTRIBUTTION, family.LastWeeksShare, end);
        Award(RankType.FAMILYREDPACK, family.LastWeeksPackets, end);
    }

    private static void Award(RankType type, int reached, DateTime end)
    {
        if (LocalRanks.Rank(type, reached, end).Own.playerRank is not (> 0 and var place))
            return;
        Tell(type, place);
        if (place == 1)
            ValleyChat.Note("player-first");
    }

    private static void Tell(RankType type, int place) =>
        LocalGameLogic.Tell(0, FmMessage.MSG_TYPE_RANK, string.Create(CultureInfo.InvariantCulture, $"{(int)type}|{place}"));
}
