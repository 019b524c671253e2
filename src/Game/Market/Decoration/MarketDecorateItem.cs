namespace Shopvane;

/// <summary>The card of a decoration, with its price or the number left in storage.</summary>
public class MarketDecorateItem : Component
{
    public Label lblName, lblPrice;
    public Sprite spriteIcon, spriteCost;

    private MarketDecorateConf conf = null!;

    public void Init(MarketDecorateConf conf)
    {
        this.conf = conf;
        lblName.Text = conf.name;
        spriteIcon.SetSpriteToFit(conf.icon);
        PriceTag.Show(spriteCost, lblPrice, conf.cost.key, conf.cost.amount);
        lblPrice.Text = GameText.Of("VPriceEach", lblPrice.Text);
        if (SuperMarketMgr.Instance.GetDecorateCount(conf.id) is > 0 and var stored)
        {
            spriteCost.SetSpriteToFit("storehouse");
            lblPrice.Text = $"×{LocaleFormatter.formatNumber(stored)}";
        }
    }

    [Callable]
    public void OnCheck()
    {
        GetInParents<MarketDecoratePanel>()!.OnClose();
        MarketNotifications.RaiseMarketDecorateSelect(conf);
        MarketNotifications.RaiseDecorateEditorMode(true);
    }
}
