namespace Shopvane;

/// <summary>The sign in the place of the next shelf: what the market still needs before it can grow. That is praise, and then coins.</summary>
public class NextSizeSign : Component
{
    public SceneObject sign;

    /// <summary>The praise level that is still missing.</summary>
    public SceneObject praise;
    public Label level;

    /// <summary>The price, while the player has less.</summary>
    public SceneObject price;
    public Sprite icon;
    public Label amount;

    public override void Awake()
    {
        MarketNotifications.MarketPriseLevel += OnPraise;
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        Show();
    }

    public override void OnDestroy()
    {
        MarketNotifications.MarketPriseLevel -= OnPraise;
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
    }

    private void OnPraise(int reached) => Show();

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow) => Show();

    private void Show()
    {
        var market = SuperMarketMgr.Instance;
        if (MarketConfManager.instance!.GetMarketLevelConf((int)market.mMarketLevel + 1) is not { upgradeItems: var cost } next)
            return;
        praise.Active = market.curPriseLevel < next.priseLevel;
        level.Text = $"{next.priseLevel}";
        price.Active = !praise.Active && InventoryHelper.CountOf(cost.key) < cost.amount;
        PriceTag.Show(icon, amount, cost.key, cost.amount);
        sign.Active = praise.Active || price.Active;
    }
}
