namespace Shopvane;

/// <summary>A deck: nine rewards in the order in which they are turned.</summary>
public sealed record MagicCardContent(int id, List<MagicCardItem> MagicCard)
{
    public const int Size = 9;

    private static readonly PerRun<List<MagicCardContent>> Decks = new(static () => Assets.Load<TextAsset>("config/quests/Asset_MagicCard") is not { } table ? []
        : [.. new XmlTable(table.Text, table.AssetPath).Select("MagicCards>0>MagicCard").Select(Load)]);

    /// <summary>The first is the one that a new player gets.</summary>
    public static List<MagicCardContent> All => Decks.Value;

    /// <summary>The same deck with coins that keep up with the player: half as fast as a gift, since gems turn the cards and twenty decks a day are dealt.</summary>
    public MagicCardContent Grown() => this with { MagicCard = MagicCard.ConvertAll(static card => card with { num = Math.Max(card.num, DailyCoins.RoundGrown(card.key, card.num / 2)) }) };

    private static MagicCardContent Load(XMLNode node) => new(node.Int("id"), [.. Enumerable.Range(1, Size).Select(turn =>
    {
        var reward = node.Read("card" + turn, static text => new Currency.Item(text));
        return new MagicCardItem(turn, reward.key, reward.amount);
    })]);
}
