namespace Shopvane;

/// <summary>The goods factory, where players upgrade the goods of each kind.</summary>
public class MarketGoodsUpGradePanel : Component
{
    public Grid Grid;

    /// <summary>The tab that is open at first.</summary>
    public SceneObject defaultTab;

    /// <summary>Shows how many notes the player has; upgrades are paid with them.</summary>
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
