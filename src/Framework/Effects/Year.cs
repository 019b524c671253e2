namespace Shopvane;

public enum Season
{
    Spring,
    Summer,
    Autumn,
    Winter,
}

/// <summary>The season that farm and market show. It is summer until a new player has seen the little farm.</summary>
public static class Year
{
    private static readonly PerRun<Season> Current = new(static () => Season.Summer);

    public static event Action? Turned;

    public static Season Season => Current.Value;

    /// <summary>The season of a day. Winter lasts as long as there is snow; the other seasons depend on the month.</summary>
    public static Season Of(DateTime today, bool snowLies) =>
        snowLies ? Season.Winter : today.Month switch { <= 5 => Season.Spring, <= 8 => Season.Summer, _ => Season.Autumn };

    public static void TurnTo(Season season)
    {
        Current.Value = season;
        Prop.IsSnowy = season == Season.Winter;
        Turned?.Invoke();
    }
}
