namespace Shopvane;

/// <summary>One thing of a prize.</summary>
public class RankAwardItem : Component
{
    public Sprite icon;
    public Label numlabel;

    public void Setup(Currency.Item item)
    {
        icon.SetSpriteToFit(item.Icon);
        numlabel.Text = "×" + LocaleFormatter.formatNumber(item.amount);
    }
}
