namespace Shopvane;

/// <summary>The goods factory: all goods by their kind, to be brought to better levels.</summary>
public class MarketGoodsUpGradePanel : GridItemCreator<MarketGoodsUpGradeItem, MarketGoodConf>
{
    /// <summary>The tab that is open at first.</summary>
    public SceneObject defaultTab;

    /// <summary>How much the player has of what upgrades cost.</summary>
    public WQHudResourceDisplay notes;

    private int kind;

    public override void Start()
    {
        if (!FTUEManager.IsOnRails() && !MarketGuideManager.IsFactoryComplete())
            SuperMarket.Teach("QST_FTUE_SuperMarket_Factory_02");
        notes.SetAmount(InventoryHelper.CountOf(notes.ResourceName));
        defaultTab.SendMessage("OnClick");
    }

    [Callable]
    public void updateMsg(int goodsKind)
    {
        kind = goodsKind;
        CreateGrid();
    }

    protected override IEnumerable<MarketGoodConf> createIenumerator() => MarketConfManager.instance!.GetGoodsDatasByKind(kind);
}
