namespace Shopvane;

/// <summary>Which VIP level somebody has; nothing for none.</summary>
public class VipBadge : Component
{
    /// <summary>Its pictures carry their numbers.</summary>
    public Sprite badge;

    public void Show(int vip)
    {
        Owner.Active = vip > 0;
        ShowLevel(vip);
    }

    /// <summary>Also the one that everybody begins with.</summary>
    public void ShowLevel(int vip) => badge.SpriteName = $"VIP{vip}";
}
