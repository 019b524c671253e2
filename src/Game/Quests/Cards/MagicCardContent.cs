namespace Shopvane;

/// <summary>A deck: nine rewards in the order in which they are turned.</summary>
public sealed record MagicCardContent(int id, List<MagicCardItem> MagicCard)
{
    public const int Size = 9;

    /// <summary>Coins for a gem, as the table reckons.</summary>
    private const int RateOfTable = 100;

    private static readonly PerRun<List<MagicCardContent>> Decks = new(static () =>
        Assets.Load<TextAsset>("config/quests/Asset_MagicCard") is { } table
            ? [.. new XmlTable(table).Select("MagicCards>0>MagicCard").Select(Load)]
            : []);

    /// <summary>The first is the one that a new player gets.</summary>
    public static List<MagicCardContent> All => Decks.Value;

    /// <summary>The same deck with as many coins as the gems for it are worth at the player's level.</summary>
    public MagicCardContent Grown()
    {
        var rate = WQLevelManager.CoinsPerGem;
        return this with { MagicCard = MagicCard.ConvertAll(card => card.IsDouble ? card : card with { num = card.num * rate / RateOfTable }) };
    }

    private static MagicCardContent Load(XMLNode node) => new(node.Int("id"), [.. Enumerable.Range(1, Size).Select(turn =>
    {
        var reward = node.Read("card" + turn, static text => new Currency.Item(text));
        return new MagicCardItem(turn, reward.key, reward.amount);
    })]);
}
