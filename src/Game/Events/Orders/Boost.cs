namespace Shopvane;

/// <summary>For a while every order of an event counts more.</summary>
/// <param name="Data">What it does.</param>
/// <param name="StartTime">In Unix seconds.</param>
public sealed record Boost(ProtoBoost Data, long StartTime)
{
    /// <summary>After the clock was set back it doesn't last longer than from its beginning.</summary>
    public int Remaining => (int)Math.Clamp(StartTime + Data.duration - WQTime.CurrentUnix(), 0, Data.duration);

    public int Apply(int points) => Remaining == 0 ? points : (int)MathF.Round(points * (Data.amount + 100) / 100f);

    /// <summary>Of an event, in the order in which they are offered.</summary>
    public static IEnumerable<ProtoBoost> Of(WQEvent timedEvent) => WQProtoDatabase.All<ProtoBoost>().Where(boost => boost.typeID == timedEvent.id);
}
