namespace Shopvane;

/// <summary>The player's friendship with a star.</summary>
public class MarketStarNpcData : SavedRecord
{
    public int id;
    public bool unlock;
    public int level;
    public int xp;

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        level = fields.Value("level", level);
        xp = fields.Value("xp", xp);
        unlock = fields.Value("unlock", unlock);
    }
}
