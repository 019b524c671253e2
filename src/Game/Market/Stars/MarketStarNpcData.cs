namespace Shopvane;

/// <summary>The player's friendship with a star.</summary>
public class MarketStarNpcData(int id)
{
    public int id = id;
    public bool unlock;
    public int level;
    public int xp;

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "level", level },
        { "xp", xp },
        { "unlock", unlock },
    };

    public static MarketStarNpcData Load(OrderedMap saved) => new(QXUtil.GetOrDefault(saved, "id", 0))
    {
        level = QXUtil.GetOrDefault(saved, "level", 0),
        xp = QXUtil.GetOrDefault(saved, "xp", 0),
        unlock = QXUtil.GetOrDefault(saved, "unlock", false),
    };
}
