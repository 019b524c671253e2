namespace Shopvane;

/// <summary>The row of places for orders. When one has arrived, the later ones move up.</summary>
public class StoreHouseStockSlotPanel : Component
{
    private const float MoveSeconds = 0.4f;
    private const float GrowSeconds = 0.25f;

    /// <summary>Where tips appear above an order, so that its price and time can still be seen.</summary>
    private static readonly Vector3 AboveOrder = new(0f, 84f, 0f);

    private static readonly Vector3 Tiny = new(0.01f, 0.01f, 1f);

    public Grid slots;

    /// <summary>The button that adds a place, behind the last one.</summary>
    public SceneObject more;

    /// <summary>How many orders have arrived whose animation is still playing.</summary>
    private int leaving;

    private List<StoreHousePanelCell_Stock> Cells => slots.Owner.GetAllInChildren<StoreHousePanelCell_Stock>();

    public override void Start()
    {
        StoreHouseManager.OnStoreHouseStockGoods += OnOrdered;
        StoreHouseManager.OnStoreHouseStockEnds += OnArrived;
        StoreHouseManager.OnStoreHouseStockSlotUnlock += OnUnlock;
        ShowOrders();
    }

    public override void OnDestroy()
    {
        StoreHouseManager.OnStoreHouseStockGoods -= OnOrdered;
        StoreHouseManager.OnStoreHouseStockEnds -= OnArrived;
        StoreHouseManager.OnStoreHouseStockSlotUnlock -= OnUnlock;
    }

    private Vector3 PlaceOf(int index) => Vector3.UnitX * (slots.cell.X * index);

    private void ShowOrders()
    {
        if (leaving > 0)
            return;
        var count = StoreHouseManager.StockUnlockCount;
        var orders = StoreHouseManager.StoreHouseStockList;
        slots.Fill<StoreHousePanelCell_Stock, int>(
            Enumerable.Range(0, count),
            (cell, place) => cell.SetUp(orders.ElementAtOrDefault(place), orders.ElementAtOrDefault(place + count)));
        more.LocalPosition = PlaceOf(count);
        more.Active = count < StoreHouseManager.StockMaxCount;
    }

    private void OnUnlock(int index) => ShowOrders();

    private void OnOrdered(StoreHouseManager.StockProgress order)
    {
        ShowOrders();
        if (Cells.Find(c => c.stock == order) is { } cell)
            MarketHud.ShowSkillInfoTips(cell.Owner, SkillEffectType.JinhuoShijian, AboveOrder, order.GetGoods());
    }

    private void OnArrived(StoreHouseManager.StockProgress order)
    {
        if (Cells.Find(c => c.stock == order) is not { } cell)
            return;
        StartRoutine(Leave(cell, order.finishBySpeedUp));
        MarketHud.ShowSkillInfoTips(cell.Owner, SkillEffectType.JinhuoShuliang, AboveOrder);
    }

    /// <param name="done">The part of the time that had passed when the order was sped up; 1 if it wasn't.</param>
    private IEnumerator Leave(StoreHousePanelCell_Stock cell, float done)
    {
        leaving++;
        cell.Forget();
        if (done < 1f)
        {
            Tween.Value(() => cell.Progress.Value, v => cell.Progress.Value = v, 1f, 1f - done, cell);
            yield return Wait.Seconds(1f - done);
        }
        Tween.Scale(cell.haveItem, Tiny, GrowSeconds).With(Ease.InBack);
        yield return Wait.Seconds(0.3f);
        cell.haveItem.LocalScale = Vector3.One;
        cell.SetUp(null);
        leaving--;
        ShowOrders();
        if (leaving > 0)
            yield break;

        var cells = Cells;
        for (var i = cells.IndexOf(cell); i < cells.Count - 1; i++)
        {
            cells[i].Owner.LocalPosition = PlaceOf(i + 1);
            Tween.Position(cells[i].Owner, PlaceOf(i), MoveSeconds);
        }
        var last = cells[^1].Owner;
        last.LocalScale = Tiny;
        yield return Wait.Seconds(MoveSeconds);
        Tween.Scale(last, Vector3.One, GrowSeconds).With(Ease.OutBack);
    }
}
