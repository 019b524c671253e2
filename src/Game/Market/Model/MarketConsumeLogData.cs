namespace Shopvane;

/// <summary>How often, and for how many gems, the player paid for one kind of thing.</summary>
public class MarketConsumeLogData
{
    public int id;
    public int time;
    public int count;

    public MarketConsumeLogData() { }

    /// <param name="id">A <see cref="ConsumeType"/>.</param>
    public MarketConsumeLogData(int id, int time, int count)
    {
        this.id = id;
        this.time = time;
        this.count = count;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "id", id },
        { "time", time },
        { "count", count },
    };

    public static MarketConsumeLogData Load(OrderedMap saved) => new()
    {
        id = SavedValue.Read(saved, "id", -1),
        time = SavedValue.Read(saved, "time", 0),
        count = SavedValue.Read(saved, "count", 0),
    };
}
