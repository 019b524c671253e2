namespace Shopvane;

/// <summary>A deck: nine rewards in the order in which they are turned.</summary>
public sealed record MagicCardContent(int id, List<MagicCardItem> MagicCard)
{
    public const int Size = 9;

    /// <summary>How many coins a gem is worth in the table.</summary>
    private const int RateOfTable = 100;

    private static readonly PerRun<List<MagicCardContent>> Decks = new(static () =>
        Assets.Load<TextAsset>("config/quests/Asset_MagicCard") is { } table
            ? [.. new XmlTable(table).Select("MagicCards>0>MagicCard").Select(Load)]
            : []);

    /// <summary>All decks. A new player gets the first one.</summary>
    public static List<MagicCardContent> All => Decks.Value;

    /// <summary>The same deck, with coins for what a gem is worth at the player's level.</summary>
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
