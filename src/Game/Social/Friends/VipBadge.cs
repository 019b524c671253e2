namespace Shopvane;

/// <summary>Shows somebody's VIP level; hidden if there is none.</summary>
public class VipBadge : Component
{
    /// <summary>Shows the pictures "VIP1", "VIP2" and so on.</summary>
    public Sprite badge;

    public void Show(int vip)
    {
        Owner.Active = vip > 0;
        ShowLevel(vip);
    }

    /// <summary>Shows the badge of a level, even of the one that everybody begins with.</summary>
    public void ShowLevel(int vip) => badge.SpriteName = $"VIP{vip}";
}
