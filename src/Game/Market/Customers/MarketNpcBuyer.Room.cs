namespace Shopvane;

/// <summary>Keeps customers from stopping in the same place.</summary>
public partial class MarketNpcBuyer
{
    private const int Tries = 12;

    /// <summary>How much distances count in each direction. Figures are narrow and tall, so they overlap sooner behind each other than side by side.</summary>
    private static readonly Vector3 Tightness = new(1f, 0.6f, 0f);

    private Vector3 goal;

    /// <summary>The place with the most room near a waypoint, out of a few random ones.</summary>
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

    /// <summary>The squared distance to the nearest place that another customer is heading for or standing at.</summary>
    private float RoomAround(Vector3 place)
    {
        var least = float.MaxValue;
        foreach (var other in Market.Buyers)
            if (other != this && other.Owner.Active)
                least = MathF.Min(least, ((other.goal - place) * Tightness).LengthSquared());
        return least;
    }
}
