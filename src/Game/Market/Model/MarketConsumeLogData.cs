namespace Shopvane;

/// <summary>How often, and for how many gems, the player paid for one kind of thing.</summary>
public class MarketConsumeLogData : SavedRecord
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

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id, -1);
        time = fields.Value("time", time);
        count = fields.Value("count", count);
    }
}
