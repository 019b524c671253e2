namespace Shopvane;

/// <summary>A shelf at one of its levels: how it looks and how much it holds.</summary>
public class MarketUpgradeItem : Component
{
    public ShelfGoods picture;
    public Label levelLabel;
    public Label restockNumLabel;

    public void Show(int kind, int level, int restockNum)
    {
        picture.Show(kind, level, null, 0, 0);
        levelLabel.Text = GameText.Of("VLevel", level);
        restockNumLabel.Text = restockNum.ToString();
    }
}
