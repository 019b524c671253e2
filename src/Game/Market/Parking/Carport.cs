namespace Shopvane;

/// <summary>What a player has besides cars and bays.</summary>
public class Carport : SavedRecord
{
    public long uid = -1;

    /// <summary>The player has got the first car, which is free.</summary>
    public bool inited;

    protected override void Exchange(SavedFields fields)
    {
        uid = fields.Value("uid", uid, -1);
        inited = fields.Value("inited", inited);
    }
}
