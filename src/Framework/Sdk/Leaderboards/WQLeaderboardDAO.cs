using QX.Vdk;
using QX.Vdk.LeaderboardsV2Model;

namespace Shopvane;

/// <summary>
/// One leaderboard, asked as rarely as possible. Answers are kept for a while, and only one score is sent in that time; until the next,
/// the player is moved within the known places. Questions wait for each other, and each ends with one callback.
/// </summary>
/// <param name="extraData">Returns what else other players can see about this player.</param>
public sealed class WQLeaderboardDAO(string leaderboardName, string? tier, Func<string?>? extraData = null)
{
    private const int KeepSeconds = 300, Around = 3, MostPlaces = 999;

    private readonly Queue<Action> waiting = [];
    private readonly Kept<List<LeaderboardPlayerData>> all = new(), scoreboard = new(), friends = new();
    private readonly Kept<LeaderboardPlayerData> own = new();
    private float[] scoreboardRanks = [];
    private string friendsKey = "";
    private double nextScore;
    private long localScore, cardinality;
    private bool isBusy;

    /// <param name="scores">The places, the best first; null when there was no answer.</param>
    public delegate void ScoresHandler(bool success, List<LeaderboardPlayerData>? scores);

    private static bool IsSwitchedOff => SavedValue.Read(WQVRuntime.Values, "LeaderboardKillSwitchEnabled", false);

    private static double Fresh => Clock.RealTime + SavedValue.Read(WQVRuntime.Values, "LeaderboardDAOSyncRate", KeepSeconds);

    private static string PlayerId => $"{WQGameManager.PlayerID}";

    /// <summary>The number of players on the board.</summary>
    public void GetCardinality(Action<bool, long> callback) => GetScoreboardData(scoreboardRanks, (success, _) => callback(success, success ? cardinality : 0));

    /// <summary>The places of all players.</summary>
    public void GetPlaces(ScoresHandler callback) => Ask(
        () => all.IsFresh,
        () => callback(success: true, all.Value),
        () => callback(success: false, null),
        finish => LeaderboardsV2.GetLeaderboardData(leaderboardName, null, 0, MostPlaces, tier, cardinality: false, extra: true, null, details: false, answer =>
        {
            var data = answer.Result == LeaderboardsV2.Result.Success ? answer.ResponseContainer?.Data : null;
            if (data is not null)
            {
                all.Set(data.PlayerData, Fresh);
                Move(all.Value);
            }
            finish(data is not null);
        }));

    /// <summary>The places around the player, and around some other ranks.</summary>
    /// <param name="rankPercentiles">Those other ranks, as shares of the board: 0 is the top, 0.5 the middle.</param>
    public void GetScoreboardData(IReadOnlyCollection<float> rankPercentiles, ScoresHandler callback) => Ask(
        () => scoreboard.IsFresh && scoreboardRanks.SequenceEqual(rankPercentiles),
        () => callback(success: true, scoreboard.Value),
        () => callback(success: false, null),
        finish => LeaderboardsV2.GetScoresForPlayer(
            PlayerId, leaderboardName, null, Around, Around, null, cardinality: true, extra: true, null, details: false, answer =>
        {
            if (answer is not { Result: LeaderboardsV2.Result.Success, ResponseContainer.Data: { } data })
            {
                finish(false);
                return;
            }
            cardinality = data.Cardinality;
            var found = data.PlayerData.ToHashSet();
            AskAround(new Queue<float>(rankPercentiles), found, isWhole =>
            {
                if (isWhole)
                {
                    scoreboardRanks = [.. rankPercentiles];
                    var places = found.OrderByDescending(static one => one.Score).ToList();
                    Separate(places);
                    scoreboard.Set(places, Fresh);
                    Move(scoreboard.Value);
                }
                finish(isWhole);
            });
        }));

    /// <summary>The player's own place; fails for a player who has none yet.</summary>
    public void GetPlayerData(Action<bool, LeaderboardPlayerData?> callback) => Ask(
        () => own.IsFresh,
        () => callback(true, own.Value),
        () => callback(false, null),
        finish => LeaderboardsV2.GetPlayerData(PlayerId, extra: true, allPeriods: false, withRank: true, details: false, answer =>
        {
            var places = answer.Result == LeaderboardsV2.Result.Success ? answer.ResponseContainer?.Data?.PlayerData : null;
            var place = places?.Find(one => one.Leaderboard == leaderboardName);
            if (place is not null)
            {
                localScore = place.Score = Math.Max(place.Score, localScore);
                own.Set(place, Fresh);
            }
            finish(place is not null);
        }));

    /// <summary>The places of some players, and of this player.</summary>
    public void GetScoresForPlayers(IEnumerable<string> players, ScoresHandler callback)
    {
        var wanted = players.Append(PlayerId).Distinct().Order(StringComparer.Ordinal).ToList();
        var key = string.Join(',', wanted);
        Ask(
            () => friends.IsFresh && friendsKey == key,
            () => callback(success: true, friends.Value),
            () => callback(success: false, null),
            finish => LeaderboardsV2.GetScoresFromList(wanted, leaderboardName, answer =>
            {
                var data = answer.Result == LeaderboardsV2.Result.Success ? answer.ResponseContainer?.Data : null;
                if (data is not null)
                {
                    friendsKey = key;
                    friends.Set([.. data.PlayerData.OrderByDescending(static one => one.Score)], Fresh);
                    Move(friends.Value);
                }
                finish(data is not null);
            }));
    }

    public void SetScore(long score, Action<bool>? callback = null)
    {
        if (!IsSwitchedOff)
            localScore = score;
        Ask(
            () => Clock.RealTime < nextScore,
            () =>
            {
                MoveEverywhere();
                callback?.Invoke(true);
            },
            () => callback?.Invoke(false),
            finish =>
            {
                nextScore = Fresh;
                LeaderboardsV2.SetScore(PlayerId, leaderboardName, score, tier, extraData?.Invoke(), answer =>
                {
                    // After a failure, the next score is sent without waiting.
                    if (answer.Result != LeaderboardsV2.Result.Success)
                        nextScore = 0.0;
                    finish(answer.Result == LeaderboardsV2.Result.Success);
                });
            });
    }

    /// <summary>Asks one question after another.</summary>
    /// <param name="isKnown">Whether the answer is already known.</param>
    private void Ask(Func<bool> isKnown, Action succeeded, Action failed, Action<Action<bool>> ask)
    {
        waiting.Enqueue(() =>
        {
            if (IsSwitchedOff)
                Finish(success: false);
            else if (isKnown())
                Finish(success: true);
            else
                ask(Finish);
        });
        Next();

        void Finish(bool success)
        {
            (success ? succeeded : failed)();
            isBusy = false;
            Next();
        }
    }

    private void Next()
    {
        if (isBusy || !waiting.TryDequeue(out var question))
            return;
        isBusy = true;
        question();
    }

    private void AskAround(Queue<float> percentiles, HashSet<LeaderboardPlayerData> found, Action<bool> callback)
    {
        if (!percentiles.TryDequeue(out var percentile))
        {
            callback(true);
            return;
        }
        var rank = (int)(cardinality * percentile);
        LeaderboardsV2.GetScoresForPlayer(
            PlayerId, leaderboardName, rank, Around - 1, Around, null, cardinality: false, extra: true, null, details: false, answer =>
        {
            if (answer is not { Result: LeaderboardsV2.Result.Success, ResponseContainer.Data: { } data })
            {
                callback(false);
                return;
            }
            found.UnionWith(data.PlayerData);
            AskAround(percentiles, found, callback);
        });
    }

    /// <summary>Two answers can name the same rank, because somebody has moved between them. This makes ranks grow from each place to the next.</summary>
    private static void Separate(List<LeaderboardPlayerData> places)
    {
        var above = -1L;
        foreach (var place in places)
            above = place.Rank = Math.Max(place.Rank, above + 1);
    }

    private void MoveEverywhere()
    {
        Move(all.Value);
        Move(friends.Value);
        if (Move(scoreboard.Value) is { } moved && own.Value is { } place)
            (place.Score, place.Rank) = (moved.Score, moved.Rank);
    }

    /// <summary>Moves the player to where the latest score belongs.</summary>
    private LeaderboardPlayerData? Move(List<LeaderboardPlayerData>? places)
    {
        var at = places?.FindIndex(static one => one.PlayerId == PlayerId) ?? -1;
        if (at < 0)
            return null;
        var player = places![at];
        player.Score = Math.Max(localScore, player.Score);
        for (; at > 0 && player.Score >= places[at - 1].Score; at--)
        {
            player.Rank = places[at - 1].Rank++;
            (places[at - 1], places[at]) = (player, places[at - 1]);
        }
        return player;
    }

    private sealed class Kept<T> where T : class
    {
        private double until;

        public T? Value { get; private set; }

        public bool IsFresh => Value is not null && Clock.RealTime < until;

        public void Set(T value, double freshUntil) => (Value, until) = (value, freshUntil);
    }
}
