namespace Shopvane;

/// <summary>One kind of goods at one of its levels: picture, price and stars.</summary>
public class GoodsUpgradeInfo : Component
{
    public Sprite icon;
    public Label lblSellPrice;

    /// <summary>One for each level; those still to be earned are grey.</summary>
    public Sprite[] stars = [];

    public void Show(MarketGoodConf goods, int level)
    {
        icon.SetSpriteToFit(goods.IconAt(level));
        lblSellPrice.Text = LocaleFormatter.formatNumber(goods.SellPriceAt(level));
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].gray = i >= level;
            stars[i].Alpha = i < level ? 1f : 0.45f;
        }
    }
}
