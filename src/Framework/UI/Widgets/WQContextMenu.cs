namespace Shopvane;

/// <summary>
/// A list of entries that opens beside the tapped button, on the side with more room. Make it, fill it with
/// <see cref="AddItem"/> and show it once; it disappears after the first tap on it.
/// </summary>
public class WQContextMenu : Component
{
    public WQButtonCallDelegate CloseButton;

    /// <summary>Marks the left edge. The right edge is at the menu's own position.</summary>
    public SceneObject LeftExtent;

    /// <summary>Marks the lower edge. The upper edge is at the menu's own position.</summary>
    public SceneObject LowerExtent;

    public SceneObject Background;
    public Grid Grid;
    public SceneObject ContextMenuItemTemplate;

    /// <summary>Room around the entries.</summary>
    public float BorderSize;

    [Runtime] public List<WQContextMenuItem> Items = [];

    public override void Awake()
    {
        Owner.Active = false;
        CloseButton.Clicked += CloseButton_Clicked;
    }

    public WQContextMenuItem AddItem(string icon, string locKey, float iconScale = 1f)
    {
        var item = Instantiate(ContextMenuItemTemplate, Grid.Owner).Get<WQContextMenuItem>()!;
        item.Owner.Active = true;
        item.ContextMenu = this;
        Items.Add(item);
        item.SetInfo(icon, locKey, iconScale);
        var (count, column, cell) = (Items.Count, Grid.perLine, Grid.cell);
        var (rows, columns) = column < 1 ? (count, 1) : (Math.Min(count, column), (count + column - 1) / column);
        var size = new Vector2(columns * cell.X, rows * cell.Y) + new Vector2(2f * BorderSize);
        Background.LocalScale = new Vector3(size, Background.LocalScale.Z);
        LowerExtent.LocalPosition = LowerExtent.LocalPosition with { Y = Owner.LocalPosition.Y - size.Y };
        Grid.Reposition();
        return item;
    }

    /// <summary>Opens the menu. Without entries it closes at once.</summary>
    /// <param name="button">The button that was tapped.</param>
    /// <param name="anchorPosition">Where the menu opens; if null, towards the farther limit of the <see cref="WQContextMenuBounds"/> around it.</param>
    public void Show(SceneObject button, AnchorPosition? anchorPosition = null)
    {
        if (Items.Count == 0)
        {
            Close();
            return;
        }
        var anchor = anchorPosition ?? ChooseAnchor(button.Position);
        var place = button.Position with { Z = Owner.Position.Z };
        place.Y += Part(anchor & AnchorPosition.VerticalMask, AnchorPosition.Middle, AnchorPosition.Bottom) * (Owner.Position.Y - LowerExtent.Position.Y);
        place.X += Part(anchor & AnchorPosition.HorizontalMask, AnchorPosition.Center, AnchorPosition.Left) * (Owner.Position.X - LeftExtent.Position.X);
        Owner.Position = place;
        Owner.Active = true;

        static float Part(AnchorPosition side, AnchorPosition half, AnchorPosition whole) => side == half ? 0.5f : side == whole ? 1f : 0f;
    }

    public void Close()
    {
        Destroy(Owner);
        OnClosed();
    }

    protected virtual void OnClosed() { }

    private AnchorPosition ChooseAnchor(Vector3 button)
    {
        if (GetInParents<WQContextMenuBounds>() is not { } bounds)
            return AnchorPosition.Default;
        var (start, end) = (bounds.UpperLeftLimit.Position, bounds.LowerRightLimit.Position);
        return (MathF.Abs(start.X - button.X) < MathF.Abs(end.X - button.X) ? AnchorPosition.Left : AnchorPosition.Right)
            | (MathF.Abs(start.Y - button.Y) < MathF.Abs(end.Y - button.Y) ? AnchorPosition.Top : AnchorPosition.Bottom);
    }

    private void CloseButton_Clicked(WQButtonCallDelegate button) => Close();
}
