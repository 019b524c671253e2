namespace Shopvane;

/// <summary>What is saved of a player besides cars and bays.</summary>
public class Carport : SavedRecord
{
    public long uid = -1;

    /// <summary>Whether the player has got the first car, which is free.</summary>
    public bool inited;

    protected override void Exchange(SavedFields fields)
    {
        uid = fields.Value("uid", uid, -1);
        inited = fields.Value("inited", inited);
    }
}
