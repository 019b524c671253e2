using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Scrolls a grid whose list is far longer than its panel. There are only cells for what is
/// in view, and a cell that leaves it comes in again at the other end.
/// </summary>
internal sealed class GridWindow : Component
{
    /// <summary>Lines beyond each end of the view.</summary>
    private const int SpareLines = 1;

    private Grid grid = null!;
    private DraggablePanel panel = null!;
    private Action<SceneObject, int> show = null!;

    /// <summary>Which item each cell shows.</summary>
    private int[] shown = [];

    private int count;

    public bool IsInUse => shown.Length > 0;

    private bool IsUpright => panel.vertical;

    private int PerLine => IsUpright ? grid.perLine : 1;

    private float Pitch => IsUpright ? grid.cell.Y : grid.cell.X;

    /// <summary>Whether a grid can show its list through a window: rows that go down, or one that goes sideways.</summary>
    public static bool Fits(Grid grid, DraggablePanel panel) =>
        !grid.vertical && !grid.centered && panel.vertical != panel.horizontal && panel.content == grid.Owner && grid.perLine > 0 == panel.vertical;

    public void Begin(Grid owner, DraggablePanel around, int items, Action<SceneObject, int> showItem)
    {
        grid = owner;
        panel = around;
        count = items;
        show = showItem;
        var view = panel.Get<Panel>()!.clip;
        var lines = (int)MathF.Ceiling((IsUpright ? view.Height : view.Width) / Pitch) + 1 + 2 * SpareLines;
        shown = new int[lines * PerLine];
        Array.Fill(shown, -1);
        while (Owner.Children.Count <= shown.Length)
            Instantiate(Owner.Children[0], Owner);
        while (Owner.Children.Count > shown.Length + 1)
            DestroyNow(Owner.Children[^1]);
        LateUpdate();
        // The panel scrolls by the size of the whole list, which is worked out from one cell.
        var first = WidgetBounds.Of(Owner.Children[1], Owner);
        var at = Owner.Children[1].LocalPosition;
        var end = PlaceOf(IsUpright ? PerLine - 1 : count - 1) with { Y = PlaceOf(count - 1).Y };
        var (min, max) = (first.Min - at + end with { X = 0f }, first.Max - at + end with { Y = 0f });
        panel.Whole = new Bounds((min + max) / 2f, max - min);
    }

    public void End()
    {
        if (!IsInUse)
            return;
        shown = [];
        panel.Whole = null;
    }

    public override void LateUpdate()
    {
        if (!IsInUse)
            return;
        var scrolled = IsUpright ? panel.Scrolled.Y : -panel.Scrolled.X;
        var lines = shown.Length / PerLine;
        var last = (count + PerLine - 1) / PerLine - lines;
        var start = Math.Clamp((int)MathF.Floor(scrolled / Pitch) - SpareLines, 0, Math.Max(0, last)) * PerLine;
        for (var item = start; item < start + shown.Length; item++)
        {
            var slot = item % shown.Length;
            if (shown[slot] == item)
                continue;
            shown[slot] = item;
            var cell = Owner.Children[slot + 1];
            cell.Active = item < count;
            cell.LocalPosition = PlaceOf(item);
            if (cell.Active)
                show(cell, item);
        }
    }

    private Vector3 PlaceOf(int item) =>
        IsUpright ? new Vector3(item % PerLine * grid.cell.X, -(item / PerLine) * grid.cell.Y, 0f) : new Vector3(item * grid.cell.X, 0f, 0f);
}
