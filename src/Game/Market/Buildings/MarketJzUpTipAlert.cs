namespace Shopvane;

/// <summary>Marks the street's button while the player can afford a new or better building.</summary>
public class MarketJzUpTipAlert : Component
{
    public SceneObject TipObj;

    public override void Start()
    {
        WQEngineNotifications.InventoryCurrencyChangedEvent += OnCurrency;
        TipObj.Active = recalculate();
    }

    public override void OnDestroy() => WQEngineNotifications.InventoryCurrencyChangedEvent -= OnCurrency;

    private void OnCurrency(string reason, string currency, int amount)
    {
        if (currency == "coin")
            TipObj.Active = recalculate();
    }

    private static bool recalculate()
    {
        var model = SuperMarketMgr.Instance;
        if (model.curPriseLevel < MarketBuilding.StreetLevel)
            return false;
        var coins = InventoryHelper.CountOf("coin");
        return model.shopDatas.Concat<MarketBuildingData>(model.houseDatas).Any(b => b.Now is { } now && b.Level < now.maxLevel && now.Price.amount <= coins);
    }
}
