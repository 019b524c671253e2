namespace Shopvane;

/// <summary>A decoration's card: its price, and how many are in the store.</summary>
public class MarketDecorateItem : Component
{
    public Label lblName, lblPrice, lblKucun;
    public Sprite spriteIcon, spriteCost;

    private MarketDecorateConf conf = null!;

    public void Init(MarketDecorateConf conf)
    {
        this.conf = conf;
        lblName.Text = conf.name;
        lblPrice.Text = LocaleFormatter.formatNumber(conf.cost.amount);
        spriteCost.SetSprite(Currency.IconOf(conf.cost.key), keepOldScale: true);
        spriteIcon.SetSpriteToFit(conf.icon);
        var stored = SuperMarketMgr.Instance.GetDecorateCount(conf.id);
        lblKucun.Text = stored > 0 ? $"×{stored}" : "";
    }

    [Callable]
    public void OnCheck()
    {
        GetInParents<MarketDecoratePanel>()!.OnClose();
        MarketNotifications.RaiseMarketDecorateSelect(conf);
        MarketNotifications.RaiseDecorateEditorMode(true);
    }
}
