namespace Shopvane;

/// <summary>How many cars a player may have.</summary>
public class CarCountLimit : SavedRecord
{
    public long uid = -1;
    public int count;

    protected override void Exchange(SavedFields fields)
    {
        uid = fields.Value("uid", uid, -1);
        count = fields.Value("count", count);
    }
}
