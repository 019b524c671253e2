namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>Players' places on all boards.</summary>
public sealed class GetPlayerDataResult : PlaceList
{
    public override bool LoadJson(object? json)
    {
        if (json is not OrderedMap players)
            return false;
        foreach (var (playerId, boards) in players)
            foreach (var (leaderboard, places) in boards as OrderedMap ?? [])
                if (places is List<object?> list && !list.TrueForAll(place => Add(place, leaderboard, playerId)))
                    return false;
        return true;
    }
}
