namespace Shopvane;

public static class DateTimeExtenction
{
    /// <summary>Monday is 1, Sunday 7.</summary>
    public static int DayOfWeek_FromMonday(this DateTime time) => time.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)time.DayOfWeek;
}
