namespace Shopvane;

/// <summary>Which VIP level somebody has; nothing for none.</summary>
public class VipBadge : Component
{
    public Sprite badge;
    public Label number;

    public void Show(int vip)
    {
        Owner.Active = vip > 0;
        badge.SpriteName = $"vip-{vip}";
        number.Text = $"{vip}";
    }
}
