namespace Shopvane;

/// <summary>A strip of items that comes to rest with one of them in the middle. The component sits on the panel that is dragged.</summary>
public class WQSnappedPanel : Component
{
    /// <summary>Shortens the distance of the selected item, so that it stays selected until another is clearly nearer.</summary>
    private const float Loyalty = 0.9f;

    public DraggablePanel Panel;

    /// <summary>Its active children are the items.</summary>
    public SceneObject Grid;

    /// <summary>Whether the items are side by side; if not, they are above each other.</summary>
    public bool Horizontal = true;

    /// <summary>Up to this many items are centred together, and can't be dragged.</summary>
    public int AutoCenterThresh;

    private SceneObject? _selected, _forced;

    public IReadOnlyList<SceneObject> Items => Grid.Children.ToList().FindAll(static item => item.Active);

    /// <summary>The item in the middle. Setting it moves the item there.</summary>
    public SceneObject? SelectedItem
    {
        get => _selected;
        set
        {
            if (value == null || value == _selected)
                return;
            _forced = value;
            Choose(value);
        }
    }

    /// <summary>Whether the player's movement still decides which item comes to the middle.</summary>
    protected virtual bool IsMoved => Panel.IsRunning;

    public override void Update()
    {
        if (IsMoved)
            _forced = null;
        var nearest = _forced.Alive() ?? Nearest();
        if (nearest == null)
            return;
        if (nearest != _selected)
            Choose(nearest);
        var isScrollable = Items.Count > AutoCenterThresh;
        Panel.horizontal = isScrollable && Horizontal;
        Panel.vertical = isScrollable && !Horizontal;
        var way = isScrollable ? DistanceOf(nearest) : Items.Average(DistanceOf);
        if (!IsMoved && Panel.content.Alive() is { } content && MathF.Abs(way) >= 1f)
            Panel.SpringTo(new Vector2(content.LocalPosition.X, content.LocalPosition.Y) - (Horizontal ? new Vector2(way, 0f) : new Vector2(0f, way)));
    }

    /// <summary>The distance of an item from the middle, with its sign.</summary>
    protected float DistanceOf(SceneObject item) => Owner.ToLocal(item.Position) is var place && Horizontal ? place.X : place.Y;

    /// <summary>The distance that counts when the nearest item is selected.</summary>
    protected virtual float PickDistance(SceneObject item) => DistanceOf(item);

    private SceneObject? Nearest()
    {
        SceneObject? nearest = null;
        var least = float.MaxValue;
        foreach (var item in Grid.Children)
            if (item.Active && MathF.Abs(PickDistance(item)) * (item == _selected ? Loyalty : 1f) is var distance && distance < least)
                (nearest, least) = (item, distance);
        return nearest;
    }

    private void Choose(SceneObject item)
    {
        _selected = item;
        WQEngineNotifications.RaisePanelSnapped(Panel.Owner, item);
    }
}
