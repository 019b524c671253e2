namespace Shopvane;

/// <summary>A neighbour who is a friend, or would like to be one.</summary>
public class FriendData : SavedRecord
{
    public int uid;

    protected override void Exchange(SavedFields fields) => uid = fields.Value("uid", uid);
}
