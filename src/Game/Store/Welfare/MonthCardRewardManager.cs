using System.Globalization;

namespace Shopvane;

/// <summary>The month's calendar: a small gift for each day on which the player comes, twice as much on Saturdays and three times on Sundays.</summary>
public static class MonthCardRewardManager
{
    private const string Taken = "MonthCardRwd", LastDay = "MonthCardRwdLast", DayFormat = "yyyy-MM-dd";
    private const int DaysAWeek = 7;

    private static readonly PerRun<Dictionary<(int, DayOfWeek), MonthCardRewardItem>> Rewards = new(static () =>
        ShopTables.Read<MonthCardRewardItem>("Asset_MonthCardRewrad", "MonthCards>0>MonthCardsItems").ToDictionary(static row => (row.weekCount, row.weekDay)));

    public static DateTime Today => WQTime.getServerTime().Date;

    public static bool CanCollect => !isGetRewardItem(Today) && Claim.IsOpen(LastTaken, Today);

    private static DateTime? LastTaken => Prefs.GetInt(LastDay) is > 0 and var last ? DateOnly.FromDayNumber(last).ToDateTime(default) : null;

    private static DailyClaim Claim => new(Taken);

    public static TimeSpan UntilNext => Today.AddDays(1) - WQTime.getServerTime();

    public static bool isGetRewardItem(DateTime date) => Prefs.GetInt(Key(date)) == 1;

    /// <summary>Which week of its month a date is in, from 0. Each goes from Monday to Sunday.</summary>
    public static int getWeekCount(DateTime date) => (date.Day - 1 + FromMonday(date.AddDays(1 - date.Day))) / DaysAWeek;

    public static MonthCardRewardItem getRewradItem(DateTime date) => Rewards.Value[(getWeekCount(date), date.DayOfWeek)];

    /// <summary>All days of the weeks from the month's first day to the first day of the next month.</summary>
    public static IEnumerable<DateTime> DaysAround(DateTime date)
    {
        var first = date.AddDays(1 - date.Day);
        var next = first.AddMonths(1);
        for (var day = first.AddDays(-FromMonday(first)); day <= next || day.DayOfWeek != DayOfWeek.Monday; day = day.AddDays(1))
            yield return day;
    }

    /// <summary>How many times the gift of a day is given.</summary>
    public static int Times(DateTime date) => date.DayOfWeek switch
    {
        DayOfWeek.Saturday => 2,
        DayOfWeek.Sunday => 3,
        _ => 1,
    };

    /// <summary>Today's gift while it waits, for the book to collect.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        if (!CanCollect)
            return [];
        var gift = getRewradItem(Today).Gift;
        return
        [
            new Deed("calendar", "welfare", VLoc.T("Dialogs", "Welfare_Title") ?? "", 1, 1)
            {
                Rewards = [(gift.Icon, gift.amount * Times(Today))], Collect = place => Collect(place.Position),
            },
        ];
    }

    public static void Collect(Vector3 from)
    {
        if (!CanCollect)
            return;
        var today = Today;
        Prefs.SetInt(LastDay, DayNumber(today));
        Prefs.SetInt(Key(today), 1);
        Claim.Note(today);
        var gift = getRewradItem(today).Gift;
        var gifts = Enumerable.Range(0, Times(today)).Select(_ => gift.key == MonthCardRewardItem.Box ? BoxRandomReward.Draw() : gift);
        Prizes.Give([.. gifts.OfType<Currency.Item>()], "Calendar", from);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQEngineNotifications.RaiseAlertManagerUpdate();
    }

    private static int DayNumber(DateTime date) => DateOnly.FromDateTime(date).DayNumber;

    private static int FromMonday(DateTime date) => ((int)date.DayOfWeek + DaysAWeek - 1) % DaysAWeek;

    private static string Key(DateTime date) => Taken + date.ToString(DayFormat, CultureInfo.InvariantCulture);
}
