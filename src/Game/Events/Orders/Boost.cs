namespace Shopvane;

/// <summary>Makes every order of an event count more for a while.</summary>
/// <param name="Data">The record that tells what it does.</param>
/// <param name="StartTime">When it began, in Unix seconds.</param>
public sealed record Boost(ProtoBoost Data, long StartTime)
{
    /// <summary>Seconds that are left. If the clock was set back, these are no more than for a new boost.</summary>
    public int Remaining => (int)Math.Clamp(StartTime + Data.duration - WQTime.CurrentUnix(), 0, Data.duration);

    public int Apply(int points) => Remaining == 0 ? points : (int)MathF.Round(points * (Data.amount + 100) / 100f);

    /// <summary>The boosts of an event, in the order in which they are offered.</summary>
    public static IEnumerable<ProtoBoost> Of(WQEvent timedEvent) => WQProtoDatabase.All<ProtoBoost>().Where(boost => boost.typeID == timedEvent.id);
}
