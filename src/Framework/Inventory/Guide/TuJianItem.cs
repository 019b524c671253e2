namespace Shopvane;

/// <summary>Where an item comes from, as the item guide shows it.</summary>
/// <param name="id">The id of the item.</param>
/// <param name="tab">The guide's page: crops, animals, workshops or rare things.</param>
/// <param name="jump">The id of what produces it: a field, an animal, a workshop or a ruin.</param>
public sealed record TuJianItem(string id, int tab, string jump)
{
    private const int Workshops = 4;

    private static readonly PerRun<List<TuJianItem>> all = new(Read);

    public static IReadOnlyList<TuJianItem> All => all.Value;

    /// <summary>What produces the item, as the build store knows it.</summary>
    public IProtoMarketItem? Source => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(jump);

    /// <summary>All things on the farm that produce the item.</summary>
    public IReadOnlyCollection<SceneObject> Makers => Source is { } source ? WQEntitiesManager.GetWorldEntitiesOfKind(source) : [];

    public static TuJianItem? Find(string itemId) => all.Value.Find(entry => entry.id == itemId);

    /// <summary>The items that a workshop makes.</summary>
    public static IEnumerable<TuJianItem> MadeIn(string workshop) => all.Value.Where(entry => entry.tab == Workshops && entry.jump == workshop);

    private static List<TuJianItem> Read() => Assets.Load<TextAsset>("config/farm/item-guide") is not { } table ? []
        : [.. new XmlTable(table).Select("Tujians>0>Tujian")
            .Select(static row => new TuJianItem(row.Required("id"), row.Int("tab"), row.Required("jump")))];
}
