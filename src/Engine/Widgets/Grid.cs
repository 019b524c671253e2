using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Puts its active children into cells, from the upper left one on.</summary>
public class Grid : Component
{
    /// <summary>A list with more items than this only has cells for what is in view.</summary>
    private const int Many = 60;

    public Vector2 cell = new(100f, 100f);

    /// <summary>Cells in a row, or in a column when vertical; 0 puts all into one.</summary>
    public int perLine;

    /// <summary>Fills columns first.</summary>
    public bool vertical;

    /// <summary>Puts the middle of each line on the object's place, rather than its first cell.</summary>
    public bool centered;

    public bool sorted;

    /// <summary>Inactive children keep their cell.</summary>
    public bool countsHidden;

    /// <summary>How much room the cells take.</summary>
    public Vector2 ContentSize { get; private set; }

    public override void Start() => Reposition();

    /// <summary>
    /// Shows a list with a cell for each item. The first child is the template of all cells and stays hidden.
    /// Existing cells are used again, so <paramref name="show"/> must set everything that another item may have
    /// changed. A long list in a panel that scrolls only has cells for what is in view.
    /// </summary>
    public void Fill<TCell, TItem>(IEnumerable<TItem> items, Action<TCell, TItem> show) where TCell : class
    {
        var cells = Owner.Children;
        cells[0].Active = false;
        if (items.TryGetNonEnumeratedCount(out var known) && known > Many && GetInParents<DraggablePanel>() is { } panel && GridWindow.Fits(this, panel))
        {
            var list = items as IReadOnlyList<TItem> ?? [.. items];
            Owner.GetOrAdd<GridWindow>().Begin(this, panel, list.Count, (cell, item) => show(cell.Get<TCell>()!, list[item]));
            return;
        }
        Get<GridWindow>()?.End();
        var count = 1;
        foreach (var item in items)
        {
            var cell = count < cells.Count ? cells[count] : Instantiate(cells[0], Owner);
            cell.Active = true;
            show(cell.Get<TCell>()!, item);
            count++;
        }
        while (cells.Count > count)
            DestroyNow(cells[^1]);
        Reposition();
    }

    [Callable]
    public void Reposition()
    {
        // The window places its cells by itself.
        if (Get<GridWindow>() is { IsInUse: true })
            return;
        var children = Owner.Children.ToList().FindAll(c => countsHidden || c.Active);
        if (sorted)
            children.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
        var line = perLine > 0 ? perLine : Math.Max(1, children.Count);
        var lines = (children.Count + line - 1) / line;
        var inLine = Math.Min(line, children.Count);
        ContentSize = vertical ? new Vector2(lines * cell.X, inLine * cell.Y) : new Vector2(inLine * cell.X, lines * cell.Y);
        for (var i = 0; i < children.Count; i++)
        {
            var across = i / line;
            var start = centered ? -(Math.Min(line, children.Count - across * line) - 1) / 2f : 0f;
            var along = i % line + start;
            children[i].LocalPosition = new Vector3(
                (vertical ? across : along) * cell.X,
                -(vertical ? along : across) * cell.Y,
                children[i].LocalPosition.Z);
        }
    }
}
