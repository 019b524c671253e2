namespace Shopvane;

/// <summary>A face for the player's profile.</summary>
public class UserIcon
{
    public int id;
    public int gender;
    public string? imageLock;
    public string? imageUnlock;
    public bool free;
    public string? desc;

    public static UserIcon Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        gender = node.Int("gender"),
        imageLock = node.Text("imageLock"),
        imageUnlock = node.Text("imageUnlock"),
        free = node.Int("free") == 1,
        desc = node.Text("desc"),
    };
}
