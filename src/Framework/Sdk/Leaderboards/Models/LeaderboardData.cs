namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>Places on a board, either by player or in their order.</summary>
public sealed class LeaderboardData : PlaceList
{
    public override bool LoadJson(object? json) => json is OrderedMap boards && boards.All(board => board.Key == "metadata" || board.Value switch
    {
        OrderedMap players => players.All(player => Add(player.Value, board.Key, player.Key)),
        List<object?> places => places.TrueForAll(place => Add(place, board.Key)),
        _ => false,
    });
}
