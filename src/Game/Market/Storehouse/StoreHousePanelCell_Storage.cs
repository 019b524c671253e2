namespace Shopvane;

/// <summary>The card of goods in the storehouse: how many there are, what they will bring, and a way to throw some away.</summary>
public class StoreHousePanelCell_Storage : Component
{
    public Label NameText;
    public Label CountText;
    public Sprite Sp;
    public Label sellTotalPrice, lblRewardPrise;

    private StoreHouseManager.StoreHouseGoods stored;

    public void SetUp(StoreHouseManager.StoreHouseGoods shown)
    {
        stored = shown;
        if (stored.GetGoods() is not { } goods)
            return;
        NameText.Text = goods.NameForCureentLanguage();
        CountText.Text = $"{stored.GoodsCount}";
        sellTotalPrice.Text = LocaleFormatter.formatNumber(stored.GoodsCount * goods.sellPrice);
        lblRewardPrise.Text = LocaleFormatter.formatNumber(stored.GoodsCount * goods.rewardPrise);
        Sp.SetSpriteToFit(goods.IconForCurrentLanguage());
    }

    [Callable]
    public void OnClickDelectCountSelector()
    {
        if (StoreHouseStockPanel.instance != null)
            StoreHouseStockPanel.instance.CountSelector.ShowCountSelector(stored.GetGoods()!);
    }
}
