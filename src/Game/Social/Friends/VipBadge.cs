namespace Shopvane;

/// <summary>Which VIP level somebody has; nothing for none.</summary>
public class VipBadge : Component
{
    public Sprite badge;
    public Label number;

    public void Show(int vip)
    {
        Owner.Active = vip > 0;
        ShowLevel(vip);
    }

    /// <summary>Also the one that everybody begins with.</summary>
    public void ShowLevel(int vip)
    {
        badge.SpriteName = $"vip-{vip}";
        number.Text = vip > 0 ? $"{vip}" : "";
    }
}
