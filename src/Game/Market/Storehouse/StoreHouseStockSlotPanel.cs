namespace Shopvane;

/// <summary>The row of places for orders. When one has arrived, the later ones move up.</summary>
public class StoreHouseStockSlotPanel : Component
{
    private const float MoveSeconds = 0.4f;

    public static StoreHouseStockSlotPanel? instance { get; private set; }

    public GridItemCreator_StoreHouseStock StoreHouseStockCreator;

    public override void Awake() => instance = this;

    public override void Start() => StoreHouseStockCreator.CreateGrid(sort: true);

    /// <param name="done">How much of its time the order had behind it when it was sped up; else 1.</param>
    public void DoFinishAni(StoreHousePanelCell_Stock cell, float done) => StartRoutine(StartFinishiAnimation(cell, done));

    private IEnumerator StartFinishiAnimation(StoreHousePanelCell_Stock cell, float done)
    {
        cell.Detach();
        if (done < 1f)
        {
            Tween.Value(() => cell.Progress.Value, v => cell.Progress.Value = v, 1f, 1f - done, cell);
            yield return Wait.Seconds(1f - done);
        }
        var cells = StoreHouseStockCreator.itemList;
        cells.Remove(cell);
        Tween.Scale(cell.haveItem, new Vector3(0.01f, 0.01f, 1f), 0.25f).With(Ease.InBack);
        yield return Wait.Seconds(0.3f);
        Destroy(cell.Owner);
        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].GridItemCellSetUp(i);
            Tween.Position(cells[i].Owner, StoreHouseStockCreator.PlaceOf(i), MoveSeconds);
        }
        yield return Wait.Seconds(MoveSeconds);
        var added = StoreHouseStockCreator.AddSlot(cells.Count);
        added.Owner.LocalScale = new Vector3(0.01f, 0.01f, 1f);
        Tween.Scale(added.Owner, Vector3.One, 0.25f).With(Ease.OutBack);
    }
}
