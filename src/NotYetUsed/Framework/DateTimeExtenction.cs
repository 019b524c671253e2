namespace Shopvane;

public static class DateTimeExtenction
{
    /// <summary>The number of the weekday, from 1 for Monday to 7 for Sunday.</summary>
    public static int DayOfWeek_FromMonday(this DateTime time) => time.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)time.DayOfWeek;
}
