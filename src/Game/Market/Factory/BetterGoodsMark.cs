namespace Shopvane;

/// <summary>Marks the line "Better goods" when the player can afford an upgrade of something that the shop sells.</summary>
public class BetterGoodsMark : Component
{
    public SceneObject mark;

    /// <summary>Checked each time the list unfolds.</summary>
    public override void OnEnable() =>
        mark.Active = HudEntry.Find("Factory", HudPlace.Market).IsOpen && MarketConfManager.instance?.markeGoods.Exists(IsSoldAndCanImprove) == true;

    private static bool IsSoldAndCanImprove(MarketGoodConf goods) =>
        goods.MaySell && goods.unlockPrise <= SuperMarketMgr.Instance.mPrise && goods.CanImprove;
}
