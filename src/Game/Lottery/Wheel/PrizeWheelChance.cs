namespace Shopvane;

/// <summary>A prize and its chance in percent.</summary>
public class PrizeWheelChance : Component
{
    public Sprite icon;
    public Label nameLabel, chance;

    public void Show(PrizeWheelReward prize)
    {
        icon.SetSpriteToFit(prize.Icon);
        nameLabel.Text = prize.Name;
        chance.Text = $"{prize.rate}%";
    }
}
