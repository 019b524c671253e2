namespace Shopvane;

/// <summary>The gift of a day, by the week of the month and the day of the week. Every month has the same.</summary>
public sealed class MonthCardRewardItem
{
    /// <summary>Stands for a draw.</summary>
    public const string Box = "box";

    /// <summary>From 0, Monday to Sunday.</summary>
    public int weekCount;

    public DayOfWeek weekDay;

    public Currency.Item items = new();

    /// <summary>Its coins keep up with the player.</summary>
    public Currency.Item Gift => DailyCoins.Grown([items])[0];
}
