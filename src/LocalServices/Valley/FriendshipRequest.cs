namespace Shopvane.LocalServices;

/// <summary>A neighbour who has asked the player for friendship.</summary>
public sealed class FriendshipRequest : SavedRecord
{
    public int uid, day, times;

    protected override void Exchange(SavedFields fields)
    {
        uid = fields.Value("uid", uid);
        day = fields.Value("day", day);
        times = fields.Value("times", times);
    }
}
