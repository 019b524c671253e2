namespace Shopvane;

/// <summary>A list of rows that may differ in height. Only rows in or near the view have cells.</summary>
public class WQSimpleStreamingScrollPanel : Component
{
    /// <summary>The object that supplies the rows; this one if empty.</summary>
    public SceneObject? StreamingScrollPanelInterfaceObject;

    public SceneObject CellTemplate;

    /// <summary>Shown when the list is empty.</summary>
    public SceneObject? NoDataObject;

    /// <summary>The parent of the cells.</summary>
    public SceneObject Grid;

    public DraggablePanel DragPanel;

    /// <summary>How many rows beyond the view have cells. Only the first number counts, even in vertical lists.</summary>
    public int triggerShiftWhenThisCloseToAnEdgeX, triggerShiftWhenThisCloseToAnEdgeY;

    public bool isVertical = true;

    private readonly Dictionary<int, SceneObject> cells = [];
    private IWQSimpleStreamingScrollPanel iface = null!;
    private IReadOnlyList<object>? cache;
    private Panel clipPanel = null!;
    private int minX, maxX, fetches;
    private bool pendingFetch, empty = true;

    public override void Awake()
    {
        clipPanel = DragPanel.Owner.GetOrAdd<Panel>();
        triggerShiftWhenThisCloseToAnEdgeX = Math.Max(1, triggerShiftWhenThisCloseToAnEdgeX);
        triggerShiftWhenThisCloseToAnEdgeY = Math.Max(1, triggerShiftWhenThisCloseToAnEdgeY);
        iface = (StreamingScrollPanelInterfaceObject.Alive() ?? Owner).Get<IWQSimpleStreamingScrollPanel>()!;
    }

    public override void Start() => Clear();

    public override void Update()
    {
        if (cache is { } rows)
            FollowView(rows);
        else if (!pendingFetch)
            Fetch();
    }

    /// <summary>Removes all cells. The rows are fetched again in the next frame.</summary>
    public void Clear()
    {
        for (var i = minX; i < maxX; i++)
            DestroyCell(i);
        (minX, maxX) = (0, 0);
        (cache, pendingFetch, empty) = (null, false, true);
        fetches++;
        DragPanel.ResetPosition();
        NoDataObject.Show(false);
    }

    /// <summary>The first row in view, and the one after the last.</summary>
    public void GetVisibleCellRange(out int x1, out int x2)
    {
        var rows = cache ?? [];
        var (extent, scrolled) = isVertical ? (clipPanel.clip.Height, DragPanel.Scrolled.Y) : (clipPanel.clip.Width, -DragPanel.Scrolled.X);
        var sum = 0f;
        x1 = 0;
        for (var i = 0; i < rows.Count; i++)
        {
            sum += iface.CellDim(rows[i]);
            if (sum < scrolled)
                continue;
            x1 = i;
            break;
        }
        x2 = x1;
        for (var j = x1; j < rows.Count; j++)
        {
            x2 = j + 1;
            if (sum > scrolled + extent)
                break;
            sum += iface.CellDim(rows[j]);
        }
    }

    private void Fetch()
    {
        NoDataObject.Show(false);
        pendingFetch = true;
        var fetch = fetches;
        iface.PerformFetch(rows =>
        {
            // The list may have been cleared or closed since the rows were asked for.
            if (this == null || fetch != fetches)
                return;
            (cache, pendingFetch) = (rows ?? [], false);
            NoDataObject.Show(cache.Count == 0);
        });
    }

    private void FollowView(IReadOnlyList<object> rows)
    {
        GetVisibleCellRange(out var first, out var end);
        var newMin = Math.Max(first - triggerShiftWhenThisCloseToAnEdgeX, 0);
        var newMax = Math.Min(end + triggerShiftWhenThisCloseToAnEdgeX, rows.Count);
        if ((newMin, newMax) == (minX, maxX))
            return;
        for (var i = minX; i < maxX; i++)
            if (i < newMin || i >= newMax)
                DestroyCell(i);
        var anchor = 0f;
        for (var i = 0; i < newMax; i++)
        {
            if (i >= newMin && (i < minX || i >= maxX))
                Instantiate(i, anchor);
            anchor += iface.CellDim(rows[i]);
        }
        (minX, maxX) = (newMin, newMax);
    }

    private void Instantiate(int index, float anchor)
    {
        var cell = cells[index] = Instantiate(CellTemplate, Grid);
        cell.Active = true;
        cell.LocalPosition = isVertical ? new Vector3(0f, -anchor, 0f) : new Vector3(anchor, 0f, 0f);
        cell.Name = $"{index:0000}";
        iface.PopulateCell(cell, cache![index]);
        if (empty)
            DragPanel.ResetPosition();
        empty = false;
    }

    private void DestroyCell(int index)
    {
        if (cells.Remove(index, out var cell))
            WQStreamingScrollPanel.DestroyCell(cell);
    }
}
