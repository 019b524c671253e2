namespace Shopvane;

/// <summary>The gift of a day in the calendar, by the week of the month and the day of the week. It is the same every month.</summary>
public sealed class MonthCardRewardItem
{
    /// <summary>An item that stands for a random prize.</summary>
    public const string Box = "box";

    /// <summary>The week of the month, from 0. Each goes from Monday to Sunday.</summary>
    public int weekCount;

    public DayOfWeek weekDay;

    public Currency.Item items = new();

    /// <summary>The gift, with coins that keep up with the player.</summary>
    public Currency.Item Gift => DailyCoins.Grown([items])[0];
}
