namespace Shopvane;

/// <summary>The card behind the last place for orders, which sells the next place.</summary>
public class StoreHouseSlotExpandItem : Component
{
    public SceneObject free;
    public SceneObject cost;
    public Label countText;
    public Sprite itemSp;

    public override void Start()
    {
        StoreHouseManager.OnStoreHouseStockSlotUnlock += OnUnlock;
        Refresh();
    }

    public override void OnDestroy() => StoreHouseManager.OnStoreHouseStockSlotUnlock -= OnUnlock;

    [Callable]
    public static void OnClickAddStockSlot()
    {
        if (StoreHouseManager.NextStockSlot is { } slot)
            LargeSum.Ask(slot.unlockItem!, slot.unlockCount, () => StoreHouseManager.BuyStockSlot(slot));
    }

    private void OnUnlock(int index) => Refresh();

    private void Refresh()
    {
        var slot = StoreHouseManager.NextStockSlot;
        var isFree = slot is null or { isFree: true };
        free.Active = isFree;
        cost.Active = !isFree;
        if (!isFree)
            PriceTag.Show(itemSp, countText, slot!.unlockItem!, slot.unlockCount);
    }
}
