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
        PriceTag.Show(spriteCost, lblPrice, conf.cost.key, conf.cost.amount);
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
