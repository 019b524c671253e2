namespace Shopvane;

/// <summary>The goods factory: all goods by their kind, to be brought to better levels.</summary>
public class MarketGoodsUpGradePanel : Component
{
    public Grid Grid;

    /// <summary>The tab that is open at first.</summary>
    public SceneObject defaultTab;

    /// <summary>How much the player has of what upgrades cost.</summary>
    public WQHudResourceDisplay notes;

    public override void Start()
    {
        if (!Lessons.IsOnRails() && !MarketGuideManager.IsFactoryComplete())
            SuperMarket.Teach("QST_FTUE_SuperMarket_Factory_02");
        notes.SetAmount(InventoryHelper.CountOf(notes.ResourceName));
        defaultTab.SendMessage("OnClick");
    }

    [Callable]
    public void updateMsg(int goodsKind) => Grid.Fill<MarketGoodsUpGradeItem, MarketGoodConf>(
        MarketConfManager.instance!.GetGoodsDatasByKind(goodsKind), static (card, goods) => card.SetUp(goods));
}
