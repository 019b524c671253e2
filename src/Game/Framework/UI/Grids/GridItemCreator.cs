namespace Shopvane;

/// <summary>
/// Fills a grid with a cell for each item. The grid's first child is the template of all cells and stays hidden.
/// The grid settles one frame after a change, the panel around it two frames after.
/// </summary>
public abstract class GridItemCreator<TCell, TParam> : Component where TCell : GridItemCreatorCellBase<TParam>
{
    public TCell? cellTemplate;

    /// <summary>The object with the grid.</summary>
    public SceneObject GridObj;

    [Runtime]
    public List<TCell> itemList = [];

    /// <summary>Stay behind all cells, such as a button that adds one.</summary>
    public SceneObject?[] KeepLastSibling = [];

    private bool isRegistered;

    /// <param name="clearAll">Else the new cells come after those that are there.</param>
    public List<TCell> CreateGrid(bool clearAll = true, bool sort = false)
    {
        if (!isRegistered)
        {
            isRegistered = true;
            Register();
        }
        var template = FindTemplate();
        template.Owner.Active = false;
        if (clearAll)
        {
            foreach (var cell in itemList)
                if (cell != null)
                    Destroy(cell.Owner);
            itemList.Clear();
        }
        foreach (var param in createIenumerator())
            AddCell(template, param).Owner.Layer = GridObj.Layer;
        OnGridItemUpdate(sort, true);
        return itemList;
    }

    public TCell CreateSingleItem(TParam param, bool sort = false, bool rePosition = true)
    {
        var cell = AddCell(FindTemplate(), param);
        OnGridItemUpdate(sort, rePosition);
        return cell;
    }

    public void DeleteSingleItem(TParam param)
    {
        var cell = ContainsItem(param);
        if (cell == null)
            return;
        itemList.Remove(cell);
        Destroy(cell.Owner);
        Settle(isForced: true);
    }

    /// <summary>The first cell of an item.</summary>
    public TCell? ContainsItem(TParam param) =>
        itemList.Find(cell => EqualityComparer<TParam>.Default.Equals(cell.GetGridItemCreatorParam(), param));

    public override void OnDestroy()
    {
        if (isRegistered)
            UnRegister();
    }

    protected abstract IEnumerable<TParam> createIenumerator();

    protected virtual void createFunc(TCell cell, TParam param)
    {
        var (forwarder, all) = (cell.Get<EventForwarder>(), GridObj.Get<EventForwarder>());
        if (forwarder != null && all != null)
            forwarder.target = all.target;
        cell.GridItemCellSetUp(param);
    }

    /// <summary>Subscribe here to what changes the items.</summary>
    protected virtual void Register()
    {
    }

    protected virtual void UnRegister()
    {
    }

    private TCell FindTemplate()
    {
        if (cellTemplate == null)
        {
            cellTemplate = GridObj.Children[0].Get<TCell>()!;
            cellTemplate.Owner.Active = false;
        }
        return cellTemplate;
    }

    private TCell AddCell(TCell template, TParam param)
    {
        var cell = Instantiate(template, GridObj);
        cell.Owner.Active = true;
        cell.Owner.LocalPosition = Vector3.Zero;
        cell.Owner.LocalScale = Vector3.One;
        itemList.Add(cell);
        createFunc(cell, param);
        return cell;
    }

    private void OnGridItemUpdate(bool sort, bool rePosition)
    {
        if (sort)
            SortItems();
        foreach (var last in KeepLastSibling)
            if (last != null)
                last.MoveToLast();
        if (rePosition)
            Settle(isForced: false);
    }

    private void SortItems()
    {
        // Cells that compare alike keep their order.
        itemList = [.. itemList.Order()];
        foreach (var cell in itemList)
            cell.Owner.MoveToLast();
    }

    private void Settle(bool isForced)
    {
        // No frame shall show the new cells on one heap.
        GridObj.Get<Grid>()?.Reposition();
        CoroutineHelper.StartYieldWaitFramesCallback(1, () =>
        {
            if (GridObj != null)
                GridObj.Get<Grid>()?.Reposition();
        });
        CoroutineHelper.StartYieldWaitFramesCallback(2, () =>
        {
            if (GridObj == null || GridObj.Parent == null)
                return;
            var panel = GridObj.Parent.Get<DraggablePanel>();
            if (panel != null && (isForced || panel.Enabled))
                panel.ResetPosition();
        });
    }
}
