using System.Globalization;

namespace Shopvane;

/// <summary>A prize that waits: a contest is over, and the server has told the player's place in it.</summary>
public sealed record RankAward(RankType Type, int Rank, FmMessage Message)
{
    private const float FirstPlaceSeconds = 4f;

    /// <summary>The last place that the lists show.</summary>
    public const int LastOfList = 30;

    private const string Table = "config/rank-prizes";

    private static readonly PerRun<List<QXFamily.RankBonusConf>> Rows = new(static () =>
        Assets.Load<TextAsset>(Table) is { } file
            ? [.. new XmlTable(file).Rows<QXFamily.RankBonusConf>("RankBonuss>0>RankBonus")]
            : []);

    /// <summary>What the place is worth: the first row of the table that fits. The coins grow with the player's level.</summary>
    public IReadOnlyList<Currency.Item> Items => DailyCoins.Grown(Rows.Value.Find(row => row.IsFor(this))?.bonus ?? []);

    /// <summary>All prizes that wait, the oldest first.</summary>
    public static IEnumerable<RankAward> All => NotifyManager.GetAllRankMessages().Select(Read).OfType<RankAward>();

    /// <summary>Prizes for members of a family. A player who leaves it loses them.</summary>
    public static IEnumerable<RankAward> OfFamilies => All.Where(static award => award.Type.IsOfFamilies());

    /// <summary>Tells how well the player did.</summary>
    public string Words => this switch
    {
        { Rank: > LastOfList } => GameText.Of("rank_award_none", Rank),
        { Type: RankType.FAMILYLEVEL } => VLoc.T2("Dialogs", "Family_RankAward", "place", Rank) ?? "",
        { Type: RankType.MARKETSELL } => GameText.Of("rank_award_day", Rank),
        _ => GameText.Of("rank_award_week", Rank),
    };

    /// <summary>The same in a few words, for a line of the book.</summary>
    private string Title => Rank > LastOfList ? GameText.Of("rank_award_try") : GameText.Of("rank_award_line", GameText.Of("rank_" + Type), Rank);

    /// <summary>The prizes as the book shows them: one for each contest, however many of its rounds wait.</summary>
    public static IEnumerable<Deed> Deeds() => All.GroupBy(static award => award.Type).Select(static rounds => ToDeed([.. rounds]));

    public static List<Currency.Item> PrizeOf(IEnumerable<RankAward> rounds) => [.. Currency.Sum(rounds.SelectMany(static award => award.Items))];

    /// <summary>Removes prizes from those that wait. False if they are gone, as for a player who has had to leave the family: nothing is given then.</summary>
    public static bool Remove(IEnumerable<RankAward> rounds) => rounds.Count(static award => NotifyManager.Remove(award.Message)) > 0;

    /// <summary>Reads the prize from a message; null if that names no place.</summary>
    public static RankAward? Read(FmMessage message) =>
        message.content.Split('|') is [var type, var rank, ..]
        && int.TryParse(type, NumberStyles.None, CultureInfo.InvariantCulture, out var kind)
        && int.TryParse(rank, NumberStyles.None, CultureInfo.InvariantCulture, out var place)
            ? new RankAward((RankType)kind, place, message)
            : null;

    /// <param name="rounds">The prizes of one contest.</param>
    private static Deed ToDeed(List<RankAward> rounds)
    {
        var best = rounds.MinBy(static award => award.Rank)!;
        return new Deed($"contest_{best.Type}", "ranking", best.Title, 1, 1)
        {
            Rewards = Prize.Amounts(PrizeOf(rounds)),
            Collect = place =>
            {
                if (!Remove(rounds))
                    return;
                Prizes.Give(PrizeOf(rounds), "Contest", place.Position);
                // Among many rewards, nobody would notice it.
                if (best.Rank == 1)
                    ToasterHelper.ShowInfoToaster(best.Title, FirstPlaceSeconds, customIcon: "cup-gold");
            },
        };
    }
}
