namespace Shopvane;

/// <summary>Hides the cells of a long list that are outside its panel, for lists that are not filled by <see cref="Grid.Fill"/>.</summary>
public class DragPanelOptimizer : Component
{
    private const int BOUNDS_UPDATE_SECONDS = 5;

    public DraggablePanel draggablePanel;
    public Grid uiGrid;

    private long _lastBoundsUpdateTime = -1;
    private Vector2 _cellSize;
    private Vector3 _cellCenterOffset;
    private float _scrollAreaTop, _scrollAreaBottom;

    private SceneObject Space => draggablePanel.Owner;

    public override void Update()
    {
        var cells = uiGrid.Owner.Children;
        if (cells.Count == 0)
            return;
        var now = WQTime.CurrentUnix();
        if (_lastBoundsUpdateTime == -1 || now - _lastBoundsUpdateTime >= BOUNDS_UPDATE_SECONDS)
        {
            _lastBoundsUpdateTime = now;
            CalculateCellAndScrollAreaBounds(cells[0]);
        }
        // The first and the last row tell how long the list is, so they always stay.
        var (first, last) = (cells[0], cells[0]);
        foreach (var cell in cells)
        {
            var centre = Space.ToLocal(cell.Position).Y + _cellCenterOffset.Y;
            cell.Active = centre + _cellSize.Y / 2f >= _scrollAreaBottom && centre - _cellSize.Y / 2f <= _scrollAreaTop;
            if (cell.LocalPosition.Y > first.LocalPosition.Y)
                first = cell;
            if (cell.LocalPosition.Y < last.LocalPosition.Y)
                last = cell;
        }
        first.Active = last.Active = true;
    }

    /// <param name="cellTransform">The cell whose size stands for all.</param>
    /// <param name="forceRefresh">Whether to take its size even if a larger one was seen before.</param>
    public void CalculateCellAndScrollAreaBounds(SceneObject cellTransform, bool forceRefresh = false)
    {
        var clip = draggablePanel.Get<Panel>()!.clip;
        (_scrollAreaBottom, _scrollAreaTop) = (clip.Y, clip.MaxY);
        var bounds = WidgetBounds.Of(cellTransform, Space);
        if (!forceRefresh && (_cellSize.X >= bounds.Size.X || _cellSize.Y >= bounds.Size.Y))
            return;
        _cellSize = new Vector2(bounds.Size.X, bounds.Size.Y);
        _cellCenterOffset = bounds.Center - Space.ToLocal(cellTransform.Position);
    }
}
