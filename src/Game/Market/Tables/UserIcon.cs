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

    /// <summary>The player may use it.</summary>
    public bool unlock => free || InventoryHelper.GetFlag("userIcon" + id) == 1;

    /// <summary>Won, and not looked at yet.</summary>
    public bool redPointTip
    {
        get => !free && InventoryHelper.GetFlag("iconRedPointTip" + id) == 1;
        set => InventoryHelper.SetFlag("iconRedPointTip" + id, value ? 1 : 0);
    }

    /// <summary>From now on the player can be shown by it.</summary>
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
