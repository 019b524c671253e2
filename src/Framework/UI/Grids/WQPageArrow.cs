namespace Shopvane;

/// <summary>Steps through a strip, by touch or with an arrow key. It is hidden where the strip ends.</summary>
public class WQPageArrow : Component
{
    public WQSnappedPanel SnappedPanel;

    /// <summary>The button, which is below this object.</summary>
    public SceneObject Arrow;

    /// <summary>How many items it moves at a time; below 0 it goes back.</summary>
    public int Step = 1;

    private WQDialog? dialog;

    public override void Start() => dialog = GetInParents<WQDialog>();

    public override void Update()
    {
        var chosen = SnappedPanel.SelectedItem;
        Arrow.Active = chosen != null && chosen != GetLastPage();
        if (Arrow.Active && Keys.WentDown(Step > 0 ? Key.Right : Key.Left) && WQUIManager.Instance?.GetOpenDialogs() is [.., var top] && top == dialog)
            OnArrowTapped();
    }

    /// <summary>The last item in the arrow's direction.</summary>
    public SceneObject? GetLastPage()
    {
        SceneObject? last = null;
        foreach (var item in SnappedPanel.Grid.Children)
            if (item.Active && (last is null || Step > 0))
                last = item;
        return last;
    }

    [Callable]
    public void OnArrowTapped()
    {
        var items = SnappedPanel.Items;
        for (var i = 0; i < items.Count; i++)
            if (items[i] == SnappedPanel.SelectedItem)
            {
                SnappedPanel.SelectedItem = items[Math.Clamp(i + Step, 0, items.Count - 1)];
                return;
            }
    }
}
