namespace Shopvane;

public delegate void CellRectInvalidatedHandler(int x, int y, int width, int height);

/// <summary>
/// A long list with few cells. A window of slots moves over an endless grid in whole steps while the player drags, and
/// <see cref="CellRectInvalidated"/> tells which places need cells: whoever listens has the data. Columns count to the right and rows downwards,
/// and cells keep their place when the window moves.
/// </summary>
public class WQStreamingScrollPanel : Component
{
    /// <summary>Takes drags for the list, even if they begin on a cell.</summary>
    public SceneObject? ScrollableHitZone;

    /// <summary>The parent of the cells. Of its settings, only the size of a cell counts.</summary>
    public Grid Grid;

    public DraggablePanel DragPanel;

    /// <summary>Whether the list has a beginning.</summary>
    public bool zeroIsMinimum = true;

    public int initialVirtualWidth = 20, initialVirtualHeight = 20;

    /// <summary>How many cells beyond the view are kept.</summary>
    public int triggerShiftWhenThisCloseToAnEdgeX, triggerShiftWhenThisCloseToAnEdgeY;

    public bool invalidateOnStart = true;

    /// <summary>
    /// Whether cells that are made while the list is being cleared leave it where it is, so that only the next one takes it to the beginning.
    /// </summary>
    public bool repositionAllCellsAfterClear = true;

    private SceneObject?[,] virtualGrid = new SceneObject?[0, 0];
    private Panel clipPanel = null!;
    private int shiftAmountX, shiftAmountY;
    private bool empty = true;

    public event CellRectInvalidatedHandler? CellRectInvalidated;

    public int virtualOffsetX { get; private set; }

    public int virtualOffsetY { get; private set; }

    public int virtualWidth => virtualGrid.GetLength(0);

    public int virtualHeight => virtualGrid.GetLength(1);

    public override void Awake()
    {
        clipPanel = DragPanel.Owner.GetOrAdd<Panel>();
        SetVirtualGridSize(initialVirtualWidth, initialVirtualHeight);
        triggerShiftWhenThisCloseToAnEdgeX = Math.Max(1, triggerShiftWhenThisCloseToAnEdgeX);
        triggerShiftWhenThisCloseToAnEdgeY = Math.Max(1, triggerShiftWhenThisCloseToAnEdgeY);
    }

    public override void Start()
    {
        if (invalidateOnStart)
            InvalidateVirtualRect(0, 0, virtualWidth, virtualHeight);
    }

    public override void Update()
    {
        GetVisibleCellRect(out var x1, out var y1, out var x2, out var y2);
        var deltaX = Step(x1, x2, triggerShiftWhenThisCloseToAnEdgeX, virtualOffsetX, virtualWidth, shiftAmountX);
        var deltaY = Step(y1, y2, triggerShiftWhenThisCloseToAnEdgeY, virtualOffsetY, virtualHeight, shiftAmountY);
        if (deltaX != 0 || deltaY != 0)
            ShiftVirtualOffset(deltaX, deltaY);
    }

    /// <summary>Changes the size of the window. Cells outside of it are destroyed.</summary>
    public void SetVirtualGridSize(int newWidth, int newHeight)
    {
        if (newWidth < 1 || newHeight < 1)
            throw new ArgumentException("Width and Height must both be > 0");
        var old = virtualGrid;
        virtualGrid = new SceneObject?[newWidth, newHeight];
        (shiftAmountX, shiftAmountY) = (Math.Max(1, newWidth / 3), Math.Max(1, newHeight / 3));
        for (var x = 0; x < old.GetLength(0); x++)
            for (var y = 0; y < old.GetLength(1); y++)
                if (x < newWidth && y < newHeight)
                    virtualGrid[x, y] = old[x, y];
                else
                    DestroyCell(old[x, y]);
    }

    /// <param name="raiseInvalidate">Whether to ask for all cells again.</param>
    public void Clear(bool raiseInvalidate)
    {
        for (var y = 0; y < virtualHeight; y++)
            for (var x = 0; x < virtualWidth; x++)
            {
                DestroyCell(virtualGrid[x, y]);
                virtualGrid[x, y] = null;
            }
        empty |= !repositionAllCellsAfterClear;
        if (raiseInvalidate)
            InvalidateVirtualRect(0, 0, virtualWidth, virtualHeight);
        empty |= repositionAllCellsAfterClear;
    }

    /// <param name="vx">The column, counted from the window's first one.</param>
    /// <param name="vy">The row, counted from the window's first one.</param>
    public void InvalidateVirtualRect(int vx, int vy, int width, int height) =>
        CellRectInvalidated?.Invoke(vx + virtualOffsetX, vy + virtualOffsetY, width, height);

    /// <summary>Makes a cell, in place of one that is there already. False if the place is outside the window.</summary>
    public bool TryCreateCellAt(int x, int y, SceneObject template, out SceneObject? cell)
    {
        cell = null;
        if (!IsInside(x, y))
            return false;
        RemoveCellAt(x, y);
        cell = Instantiate(template, Grid.Owner);
        cell.Active = true;
        cell.LocalPosition = new Vector3(x * Grid.cell.X, -y * Grid.cell.Y, 0f);
        virtualGrid[x - virtualOffsetX, y - virtualOffsetY] = cell;
        if (empty)
            DragPanel.ResetPosition();
        empty = false;
        return true;
    }

    public bool CreateCellAtDataIndex(int index, SceneObject template, out SceneObject? cell, bool isVertical)
    {
        var (x, y) = PlaceOf(index, isVertical);
        return TryCreateCellAt(x, y, template, out cell);
    }

    public int GetDataIndexFromXY(int x, int y, bool isVertical) => isVertical ? x + y * virtualWidth : y + x * virtualHeight;

    public void RemoveCellAt(int x, int y)
    {
        if (!IsInside(x, y))
            return;
        ref var slot = ref virtualGrid[x - virtualOffsetX, y - virtualOffsetY];
        DestroyCell(slot);
        slot = null;
    }

    /// <summary>The first and last column and row in view.</summary>
    public void GetVisibleCellRect(out int x1, out int y1, out int x2, out int y2)
    {
        var (pitch, scrolled, clip) = (Vector2.Max(Grid.cell, Vector2.One), DragPanel.Scrolled, clipPanel.clip);
        x1 = (int)MathF.Floor(-scrolled.X / pitch.X);
        y1 = (int)MathF.Floor(scrolled.Y / pitch.Y);
        if (zeroIsMinimum)
            (x1, y1) = (Math.Max(0, x1), Math.Max(0, y1));
        x2 = x1 + (int)MathF.Ceiling(clip.Width / pitch.X) - 1;
        y2 = y1 + (int)MathF.Ceiling(clip.Height / pitch.Y) - 1;
    }

    /// <summary>All cells, row by row.</summary>
    public List<SceneObject> GetVisibleCells()
    {
        var cells = new List<SceneObject>();
        for (var y = 0; y < virtualHeight; y++)
            for (var x = 0; x < virtualWidth; x++)
                if (virtualGrid[x, y] is { } cell)
                    cells.Add(cell);
        return cells;
    }

    /// <summary>Moves the window. False if it stays where it is.</summary>
    public bool ShiftVirtualOffset(int deltaX, int deltaY)
    {
        if (zeroIsMinimum)
            (deltaX, deltaY) = (Math.Max(deltaX, -virtualOffsetX), Math.Max(deltaY, -virtualOffsetY));
        if (deltaX == 0 && deltaY == 0)
            return false;
        ShiftContents(deltaX, deltaY);
        (virtualOffsetX, virtualOffsetY) = (virtualOffsetX + deltaX, virtualOffsetY + deltaY);
        RaiseInvalidationEvents(deltaX, deltaY);
        return true;
    }

    public static void DestroyCell(SceneObject? cell)
    {
        if (cell is null || cell == null)
            return;
        cell.Active = false;
        Destroy(cell);
    }

    internal (int X, int Y) PlaceOf(int index, bool isVertical) =>
        isVertical ? (index % virtualWidth, index / virtualWidth) : (index / virtualHeight, index % virtualHeight);

    private bool IsInside(int x, int y) =>
        x >= virtualOffsetX && y >= virtualOffsetY && x < virtualOffsetX + virtualWidth && y < virtualOffsetY + virtualHeight;

    /// <summary>How far the window has to move along one side, so that what is in view lies inside it with some room around.</summary>
    private static int Step(int firstSeen, int lastSeen, int margin, int offset, int size, int shift)
    {
        var (first, last) = (firstSeen - margin, lastSeen + margin);
        var end = offset + size - 1;
        var delta = shift * ((end < last ? 1 : 0) - (first < offset ? 1 : 0));
        if (delta > 0 && first < offset + delta)
            return Math.Max(0, first - offset);
        if (delta < 0 && end + delta < last)
            return Math.Min(0, last - end);
        return delta;
    }

    /// <summary>
    /// Moves the cells to other slots, as each keeps its place in the list. The order makes sure that a slot is empty before another cell moves in.
    /// </summary>
    private void ShiftContents(int deltaX, int deltaY)
    {
        for (var j = 0; j < virtualHeight; j++)
            for (var i = 0; i < virtualWidth; i++)
            {
                var (x, y) = (deltaX >= 0 ? i : virtualWidth - 1 - i, deltaY >= 0 ? j : virtualHeight - 1 - j);
                var cell = virtualGrid[x, y];
                virtualGrid[x, y] = null;
                var (toX, toY) = (x - deltaX, y - deltaY);
                if (toX >= 0 && toY >= 0 && toX < virtualWidth && toY < virtualHeight)
                    virtualGrid[toX, toY] = cell;
                else
                    DestroyCell(cell);
            }
    }

    /// <summary>Asks for cells in the new columns, and then in the new rows, without the corner that belongs to both.</summary>
    private void RaiseInvalidationEvents(int deltaX, int deltaY)
    {
        var (columns, rows) = (Math.Min(Math.Abs(deltaX), virtualWidth), Math.Min(Math.Abs(deltaY), virtualHeight));
        if (columns > 0)
            InvalidateVirtualRect(deltaX > 0 ? virtualWidth - columns : 0, 0, columns, virtualHeight);
        if (rows > 0 && columns < virtualWidth)
            InvalidateVirtualRect(deltaX < 0 ? columns : 0, deltaY > 0 ? virtualHeight - rows : 0, virtualWidth - columns, rows);
    }
}
