using System.Globalization;

namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>The places around a player on a board.</summary>
public sealed class GetScoresForPlayerData : PlaceList
{
    /// <summary>The number of players on the board.</summary>
    public long Cardinality { get; private set; }

    public override bool LoadJson(object? json)
    {
        if (json is not OrderedMap boards)
            return false;
        foreach (var (leaderboard, value) in boards)
        {
            if (value is not OrderedMap map)
                return false;
            if (leaderboard == "metadata")
                ReadCardinality(map);
            else if (!map.Values.All(places => places is List<object?> list && list.TrueForAll(place => Add(place, leaderboard))))
                return false;
        }
        return true;
    }

    private void ReadCardinality(OrderedMap metadata)
    {
        foreach (var about in metadata.Values.OfType<OrderedMap>())
            if (about.TryGetValue("card", out var count))
                Cardinality = long.TryParse($"{count}", CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
