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
}
