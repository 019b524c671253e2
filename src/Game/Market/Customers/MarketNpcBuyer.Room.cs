namespace Shopvane;

/// <summary>Customers stop beside each other, not in each other.</summary>
public partial class MarketNpcBuyer
{
    private const int Tries = 12;

    /// <summary>A person is narrow and tall: side by side is far, behind each other is near.</summary>
    private static readonly Vector3 Tightness = new(1f, 0.6f, 0f);

    private Vector3 goal;

    /// <summary>The freest place near a waypoint.</summary>
    internal Vector3 RoomAt(MarketPathWaypoint point)
    {
        var spread = point.room;
        var (middle, most) = (PlaceOf(point), -1f);
        for (var i = 0; i < Tries; i++)
        {
            var place = middle + new Vector3(Rng.Range(-spread.X, spread.X), Rng.Range(-spread.Y, spread.Y), 0f);
            var room = RoomAround(place);
            if (room > most)
                (most, goal) = (room, place);
        }
        return goal;
    }

    /// <summary>How near the next customer stops, squared.</summary>
    private float RoomAround(Vector3 place)
    {
        var least = float.MaxValue;
        foreach (var other in Market.Buyers)
            if (other != this && other.Owner.Active)
                least = MathF.Min(least, ((other.goal - place) * Tightness).LengthSquared());
        return least;
    }
}
