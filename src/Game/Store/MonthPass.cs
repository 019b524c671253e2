using System.Globalization;

namespace Shopvane;

/// <summary>Something bought that brings its share on each of thirty days and then ends.</summary>
/// <param name="id">The id of the package. Each has its own.</param>
public readonly record struct MonthPass(int id)
{
    public const int Days = 30;

    private const string EndFormat = "yyyy-MM-dd", DayFormat = "yyyyMMdd";

    private string End => "MonthCard_LeftDay_End" + id;

    private string Collected => "Prev_MonthCard_Rewards_Date" + id;

    private DailyClaim Claim => new(Collected);

    public int LeftDays => Read(End, EndFormat) is { } end ? Math.Clamp((end - Today).Days, 0, Days) : 0;

    /// <summary>Whether today's share can be collected.</summary>
    public bool CanCollect => LeftDays > 0 && Claim.IsOpen(Read(Collected, DayFormat), Today);

    private static DateTime Today => WQTime.getServerTime().Date;

    public void Begin()
    {
        Write(End, Today.AddDays(Days), EndFormat);
        Claim.Restart();
    }

    /// <summary>Hands over today's share, once.</summary>
    public void Collect(IReadOnlyList<Currency.Item> share, string reason, Vector3 from)
    {
        if (!CanCollect)
            return;
        Write(Collected, Today, DayFormat);
        Claim.Note(Today);
        Prizes.Give(share, reason, from);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
    }

    private static DateTime? Read(string key, string format) =>
        DateTime.TryParseExact(Prefs.GetString(key), format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day) ? day : null;

    private static void Write(string key, DateTime day, string format)
    {
        Prefs.SetString(key, day.ToString(format, CultureInfo.InvariantCulture));
        Prefs.Save();
    }
}
