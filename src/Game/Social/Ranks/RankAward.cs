using System.Globalization;

namespace Shopvane;

/// <summary>A prize that waits: a contest is over, and the server has told the player's place in it.</summary>
public sealed record RankAward(RankType Type, int Rank, FmMessage Message)
{
    private const string Prizes = "config/rank-prizes";

    private static readonly PerRun<List<QXFamily.RankBonusConf>> Table = new(static () =>
        Assets.Load<TextAsset>(Prizes) is { } file ? [.. new XmlTable(file.Text, file.AssetPath).Select("RankBonuss>0>RankBonus").Select(static row => row.Row<QXFamily.RankBonusConf>())] : []);

    /// <summary>Of several that fit, the first counts. The coins keep up with the player.</summary>
    public IReadOnlyList<Currency.Item> Items => DailyCoins.Grown(Table.Value.Find(row => row.IsFor(this))?.bonus ?? []);

    /// <summary>All that wait, the oldest first.</summary>
    public static IEnumerable<RankAward> All => NotifyManager.GetAllRankMessages().Select(Read).OfType<RankAward>();

    /// <summary>Null for a message that does not tell a place.</summary>
    public static RankAward? Read(FmMessage message) =>
        message.content.Split('|') is [var type, var rank, ..]
        && int.TryParse(type, NumberStyles.None, CultureInfo.InvariantCulture, out var kind)
        && int.TryParse(rank, NumberStyles.None, CultureInfo.InvariantCulture, out var place)
            ? new RankAward((RankType)kind, place, message)
            : null;
}
