namespace Shopvane;

/// <summary>On the way between market and farm: how much waits for the player in the other place.</summary>
public class OtherPlaceAlert : WatchingBadge
{
    /// <summary>The button leads to the farm.</summary>
    public bool toFarm;

    protected override int Count => WQGameManager.VisitMode ? 0 : toFarm ? ReadyOnFarm : SoldOut;

    private static int ReadyOnFarm =>
        SceneObject.FindAll<MillStage>().Count(static mill => mill.Tap)
        + (CraftingManager.Instance?.WorkshopsWithGoods ?? 0)
        + (HUD.Instance.Alive()?.IsGiftWaiting == true ? 1 : 0);

    private static int SoldOut => SuperMarket.Instance.Alive()?.shelfList.Count(static shelf => shelf.Owner.Active && shelf.IsIdleAndEmpty) ?? 0;
}
