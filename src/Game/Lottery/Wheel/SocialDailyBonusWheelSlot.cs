/*
 * Puts a prize's icon, fitted to the field, and its localized amount after a × on the wheel.
 */
namespace Shopvane;

/// <summary>One field of the lucky wheel.</summary>
public class SocialDailyBonusWheelSlot : Component
{
    public Sprite icon;
    public Label amount;

    public void SetItemIcon(PrizeWheelReward prize)
    {
        icon.SetSpriteToFit(prize.Icon);
        amount.Text = $"×{LocaleFormatter.formatNumber(prize.amount)}";
    }
}
