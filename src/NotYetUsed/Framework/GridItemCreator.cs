namespace Shopvane;

/// <summary>A list whose cells can be added and removed one by one. To show a whole list at once, <see cref="Grid.Fill"/> is enough.</summary>
public abstract class GridItemCreator<TCell, TParam> : Component where TCell : GridItemCreatorCellBase<TParam>
{
    /// <summary>The parent of the cells. Its first child is their template and stays hidden.</summary>
    public SceneObject GridObj;

    /// <summary>Objects that stay behind all cells, such as a button that adds one.</summary>
    public SceneObject[] KeepLastSibling = [];

    private bool isRegistered;

    public List<TCell> itemList { get; } = [];

    public override void OnDestroy()
    {
        if (isRegistered)
            UnRegister();
    }

    /// <param name="clearAll">Whether to remove the old cells. If not, the new ones stand behind them.</param>
    /// <param name="sort">Whether to sort the cells, which have to be comparable.</param>
    public List<TCell> CreateGrid(bool clearAll = true, bool sort = false)
    {
        if (!isRegistered)
            Register();
        isRegistered = true;
        if (clearAll)
        {
            itemList.ForEach(static cell => Destroy(cell.Owner));
            itemList.Clear();
        }
        foreach (var parameter in createIenumerator())
            Add(parameter);
        OnGridItemUpdate(sort, rePosition: true);
        return itemList;
    }

    public TCell CreateSingleItem(TParam parameter, bool sort = false, bool rePosition = true)
    {
        var cell = Add(parameter);
        OnGridItemUpdate(sort, rePosition);
        return cell;
    }

    public void DeleteSingleItem(TParam parameter)
    {
        if (ContainsItem(parameter) is not { } cell)
            return;
        itemList.Remove(cell);
        Destroy(cell.Owner);
        Reposition();
    }

    /// <summary>The first cell that shows this parameter.</summary>
    public TCell? ContainsItem(TParam parameter) => itemList.Find(cell => Equals(cell.GetGridItemCreatorParam(), parameter));

    /// <summary>What the list shows.</summary>
    protected abstract IEnumerable<TParam> createIenumerator();

    /// <summary>Sets up a new cell. Its touches go where those of the list go, so that the list can be dragged by any cell.</summary>
    protected virtual void createFunc(TCell cell, TParam parameter)
    {
        if (cell.Get<EventForwarder>() is { } forwarder && GridObj.Get<EventForwarder>() is { } list)
            forwarder.target = list.target;
        cell.GridItemCellSetUp(parameter);
    }

    /// <summary>Starts to listen to what changes the list.</summary>
    protected virtual void Register() { }

    protected virtual void UnRegister() { }

    private TCell Add(TParam parameter)
    {
        var template = GridObj.Children[0];
        template.Active = false;
        var cell = UIHelper.AddChild(GridObj, template).Get<TCell>()!;
        cell.Owner.Active = true;
        itemList.Add(cell);
        createFunc(cell, parameter);
        return cell;
    }

    private void OnGridItemUpdate(bool sort, bool rePosition)
    {
        if (sort)
            itemList.Sort();
        foreach (var last in itemList.Select(static cell => cell.Owner).Concat(KeepLastSibling))
            last.SiblingIndex = int.MaxValue;
        if (rePosition)
            Reposition();
    }

    /// <summary>A destroyed cell keeps its place until the frame ends.</summary>
    private void Reposition()
    {
        CoroutineHelper.StartYieldWaitFramesCallback(1f, () => GridObj.Alive()?.Get<Grid>()?.Reposition());
        CoroutineHelper.StartYieldWaitFramesCallback(2f, () => GridObj.Alive()?.Parent?.Get<DraggablePanel>()?.ResetPosition());
    }
}
