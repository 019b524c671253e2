using QXFamily;

namespace Shopvane;

/// <summary>The orders of an event, the points that they have brought, and which of them would improve the player's place.</summary>
public class EventOfferPanel : MerchantDialog, IWQEventUI
{
    private const float Pale = 0.4f;

    public Sprite host, tent, cup, boostIcon;
    public Label rankLabel, pointsLabel, goalLabel, boostLabel, boostTime;

    /// <summary>The way to more points, shown as long as orders count.</summary>
    public SceneObject boosts;

    /// <summary>Shown while a boost runs.</summary>
    public SceneObject boost;

    private OfferEvent orders;

    private static EventMerchantComponent? Merchant => EventMerchantComponent.Instance;

    public void Setup(WQEvent currentEvent)
    {
        if (Merchant.Alive() is not { } merchant || currentEvent is not OfferEvent offers)
            return;
        orders = offers;
        merchant.RefreshOffers();
        Setup(merchant);
        tent.SetSpriteToFit(offers.id + "_tent");
        host.SetSpriteToFit(WQProtoDatabase.GetDataByTypeAndId<ProtoHero>(offers.GetLastPhase()?.quest?.giverName)?.icon);
        Show();
    }

    public override void Awake()
    {
        OfferEvent.StandingsChanged += OnStandingsChanged;
        MerchantMangerComponent.OnOffersChanged += Show;
    }

    public override void OnDestroy()
    {
        OfferEvent.StandingsChanged -= OnStandingsChanged;
        MerchantMangerComponent.OnOffersChanged -= Show;
    }

    public override void Update()
    {
        if (Merchant.Alive() is { ActiveBoost: { } running } merchant)
            boostTime.Text = WQTime.SecondsAsFormattedString(merchant.UsableSeconds(running.Remaining), 2).Trim();
    }

    [Callable]
    public static void OnBoostClicked() => WQUIManager.Instance?.OpenDialogByName("BoostPopUp");

    /// <summary>Tells which order, or which two, would improve the player's place most.</summary>
    /// <param name="standings">The ranking, with the player in it.</param>
    /// <param name="open">The open orders, with their points.</param>
    internal static string Goal(IReadOnlyList<PlayerRank> standings, int own, IReadOnlyList<(string Item, int Points)> open)
    {
        var rank = RankWith(own);
        if (rank == 1 || standings.Count == 0)
            return Text("_First");
        if (Best(open.Select(static one => (new[] { one.Item }, one.Points))) is { Gain: > 0 } single)
            return Text("", "itemName", Name(single.Items[0]), "rank", single.Gain);
        var pairs = open.SelectMany((one, i) => open.Skip(i + 1).Select(other => (new[] { one.Item, other.Item }, one.Points + other.Points)));
        if (Best(pairs) is { Gain: > 0 } pair)
            return Text("_Two", "itemName1", Name(pair.Items[0]), "itemName2", Name(pair.Items[1]), "rank", pair.Gain);
        if (rank - RankWith(own + open.Sum(static one => one.Points)) is > 0 and var all)
            return Text("_All", "count", open.Count, "rank", all);
        var next = standings.Where(row => row.playerId != SocialNet.UserID && row.value > own).Min(static row => row.value);
        return Text("_Points", "points", next - own, "rank", rank - RankWith(next));

        // The player stands before others with as many points.
        int RankWith(int points) => 1 + standings.Count(row => row.playerId != SocialNet.UserID && row.value > points);

        (string[] Items, int Gain) Best(IEnumerable<(string[] Items, int Points)> ways) =>
            ways.Select(way => (way.Items, Gain: rank - RankWith(own + way.Points))).Append((Items: [], Gain: 0)).MaxBy(static way => way.Gain);

        static string Name(string item) => ItemManager.Instance?.GetItem(item)?.GetItemTitle() ?? item;

        static string Text(string form, params object?[] words) => VLoc.T2("Dialogs", "Event003_OrderBoard_NextGoal" + form, words) ?? "";
    }

    protected override void OfferCellSoldCallback(MerchantOfferCell cell)
    {
        Merchant.Alive()?.AddPoints(cell.data!.points);
        (cell as EventOfferCell)?.Thank();
        base.OfferCellSoldCallback(cell);
    }

    private void OnStandingsChanged(OfferEvent changed) => Show();

    private void Show()
    {
        if (Merchant.Alive() is not { } merchant || orders is null)
            return;
        if (OfferCells.Count != merchant.GetOffers().Count)
            Setup(merchant);
        var places = orders.PlacesWith(orders.Rank);
        cup.Owner.Active = places is not null;
        cup.SetSpriteToFit(places?.Group.icon);
        rankLabel.Text = orders.Rank > 0 ? GameText.Of("rank_award_place", orders.Rank)
            : merchant.TotalPoints > 0 ? "…"
            : VLoc.T("Dialogs", "Event_NoPlace") ?? "";
        pointsLabel.Text = LocaleFormatter.formatNumber(merchant.TotalPoints);
        boosts.Active = merchant.IsOpen;
        boost.Active = merchant.ActiveBoost is not null;
        boostIcon.Alpha = merchant.ActiveBoost is null ? Pale : 1f;
        boostLabel.Text = merchant.ActiveBoost is { } running
            ? VLoc.T2("Dialogs", "Event003_MarketCard_Boost_Tiny", "percent", running.Data.amount) ?? ""
            : VLoc.T("Dialogs", "Event_NoBoost") ?? "";
        foreach (var cell in OfferCells)
            (cell as EventOfferCell)?.ShowPoints();
        goalLabel.Text = !merchant.IsOpen
            ? orders.LastWords
            : Goal(orders.Standings, merchant.TotalPoints, [.. merchant.GetOffers().Where(static offer => offer.state != "wait")
                .Select(offer => (offer.itemId, merchant.ActiveBoost?.Apply(offer.points) ?? offer.points))]);
    }
}
