using QX.Vdk;
using QX.Vdk.LeaderboardsV2Model;
using QXFamily;

namespace Shopvane;

/// <summary>An event with orders. Their points give the player a place among the others, and the place decides on the prize.</summary>
public sealed class OfferEvent(ProtoEvent record) : WQEvent(record)
{
    private WQLeaderboardDAO? store;
    private string? tier;
    private int lastRank, lastSize;

    /// <summary>The ranking has changed.</summary>
    public static event Action<OfferEvent>? StandingsChanged;

    /// <summary>The event's ranking, best first; empty until it has come.</summary>
    public IReadOnlyList<PlayerRank> Standings { get; private set; } = [];

    /// <summary>The player's place; 0 until it is known.</summary>
    public int Rank => Own is { value: > 0 } own ? own.playerRank : 0;

    public PlayerRank? Own => Standings.FirstOrDefault(static row => row.playerId == SocialNet.UserID);

    /// <summary>What the player is told once the orders are over. Without points there is no prize to wait for.</summary>
    public string LastWords => VLoc.T("Dialogs", EventMerchantComponent.PointsOf(id) > 0 ? "Event_OrdersOver" : "Event_OrdersMissed") ?? "";

    /// <summary>How far the player has come towards the prize that everybody can have.</summary>
    public override float Progress =>
        WQQuestManager.Instance?.GetQuest(bonusQuestId)?.tasks is [var bonus, ..]
            ? Math.Min(1f, (float)EventMerchantComponent.PointsOf(id) / Math.Max(1, bonus.amount))
            : 0f;

    /// <summary>The prize depends on the place, so it is unknown before the ranking has come, and without a place there is none.</summary>
    protected override bool KnowsPrizes => Standings.Count > 0 && KnownRank > 0;

    /// <summary>The player's place, or the last known one while the ranking doesn't name the player.</summary>
    private int KnownRank => Rank > 0 ? Rank : lastRank;

    /// <summary>The ranges of places that win the same, best first.</summary>
    public List<PrizePlaces> Places
    {
        get
        {
            var (places, last, size) = (new List<PrizePlaces>(), 0, Standings.Count > 0 ? Standings.Count : lastSize);
            foreach (var group in GetLastPhase()?.quest?.rewardGroups ?? [])
            {
                var percent = TuningManager.GetDynamicTuningValue($"{id}_Rank_Threshold_{group.shortKey}");
                var first = last + 1;
                last = percent == 0 ? size : Math.Max(first, (int)MathF.Round(size * percent / 100f));
                if (GetLastPhase()!.quest!.rewards.FirstOrDefault(reward => reward.groupId == group.id) is { } reward)
                    places.Add(new PrizePlaces(group, reward, first, last));
            }
            return places;
        }
    }

    /// <summary>The range that a place belongs to; null for no place.</summary>
    public PrizePlaces? PlacesWith(int rank) => Places.Find(places => rank >= places.First && rank <= places.Last);

    /// <param name="above">The key of the range just above those that count; empty for none.</param>
    /// <param name="last">The key of the last range that counts.</param>
    public bool IsWithin(string? above, string? last)
    {
        var places = Places;
        return Rank > Last(above) && Rank <= Last(last);

        int Last(string? key) => places.Find(one => one.Group.shortKey == key)?.Last ?? 0;
    }

    /// <summary>Reports the player's points, and asks for the ranking.</summary>
    public void Report(int points)
    {
        if (DaduClientV2.Singleton.CurrentSessionObject is null)
            return;
        // A player who levels up during the event keeps the same rivals.
        tier ??= data.leaderboardTierSelector.EvaluateOrDefault("");
        store ??= new WQLeaderboardDAO(data.leaderboardKey!, tier, static () =>
        {
            var own = Json.ReadMap(WQGameManager.ReadBlobSummaryContents())?.GetValueOrDefault("SummaryData") as OrderedMap ?? [];
            return Json.Write(new OrderedMap
            {
                ["name"] = GameRegister.getPlayerName(), ["Level"] = WQLevelManager.CurLevel,
                ["Picture"] = SavedValue.Read(own, "Picture", ""), ["Guild"] = SavedValue.Read(own, "Guild", ""),
            });
        });
        store.SetScore(points);
        store.GetPlaces((_, places) => Show(places));
    }

    public override KeyValuePair<string, int> PrizeOf(ProtoPhase phase) => PlacesWith(KnownRank)?.Reward is { } reward
        ? new((reward.marketItem ?? reward.item)!, reward.amount)
        : default;

    /// <summary>The quest names the prizes of all places, so it must not hand them out.</summary>
    public override void SetPhaseCompleted(ProtoPhase phase, bool shouldGrantRewards) => base.SetPhaseCompleted(phase, shouldGrantRewards: false);

    public override void Reset()
    {
        base.Reset();
        store = null;
        tier = null;
        lastRank = 0;
        lastSize = 0;
        Standings = [];
    }

    internal override void Exchange(SavedFields fields)
    {
        base.Exchange(fields);
        tier = fields.Value("tier", tier ?? "") is { Length: > 0 } saved ? saved : null;
        lastRank = fields.Value("rank", lastRank);
        lastSize = fields.Value("size", lastSize);
    }

    private void Show(List<LeaderboardPlayerData>? places)
    {
        if (places is not { Count: > 0 } || DaduClientV2.Singleton.CurrentSessionObject is not { } session)
            return;
        Standings = [.. places.Select((place, i) => Read(place, i + 1, session.PlayerId)).OfType<PlayerRank>()];
        if (Rank > 0)
        {
            if (Rank < lastRank)
                WQEngineNotifications.RaiseSound("sndRankUp");
            (lastRank, lastSize) = (Rank, Standings.Count);
        }
        StandingsChanged?.Invoke(this);
    }

    /// <summary>Null for a row that names no player.</summary>
    private static PlayerRank? Read(LeaderboardPlayerData place, int rank, string me)
    {
        if (place.PlayerId == me)
            return new PlayerRank(rank, GameRegister.getPlayerName(), SocialNet.UserID, (int)place.Score);
        if (!ulong.TryParse(place.PlayerId, out var player))
            return null;
        var name = Json.ReadMap(place.Extra)?.GetValueOrDefault("name") as string ?? "";
        return new PlayerRank(rank, name, player, (int)place.Score);
    }
}
