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

    /// <summary>Whether the player may use this face.</summary>
    public bool unlock => free || InventoryHelper.GetFlag("userIcon" + id) == 1;

    /// <summary>Whether the face was won and not looked at yet.</summary>
    public bool redPointTip
    {
        get => !free && InventoryHelper.GetFlag("iconRedPointTip" + id) == 1;
        set => InventoryHelper.SetFlag("iconRedPointTip" + id, value ? 1 : 0);
    }

    /// <summary>Gives the face to the player, who can use it from now on.</summary>
    public void Win()
    {
        if (unlock)
            return;
        InventoryHelper.SetFlag("userIcon" + id, 1);
        redPointTip = true;
        IconManager.getIconById(id)?.IsLock = false;
        MarketIconManager.RaiseUnlockIcon(this);
    }
}
