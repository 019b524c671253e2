namespace Shopvane;

/// <summary>A shelf at one of its levels: how it looks and how much it holds.</summary>
public class MarketUpgradeItem : Component
{
    public ShelfGoods picture;
    public Label levelLabel;
    public Label restockNumLabel;

    public void Show(MarketShelf shelf, int level, int restockNum)
    {
        var goods = shelf.cur_GoodsConf ?? shelf.goods.FirstOrDefault();
        picture.Show(shelf.Kind, level, goods?.IconForCurrentLanguage(), restockNum, restockNum);
        levelLabel.Text = GameText.Of("VLevel", level);
        restockNumLabel.Text = $"{restockNum}";
    }
}
