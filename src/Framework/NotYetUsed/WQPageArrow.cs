namespace Shopvane;

/// <summary>Steps through a strip; it is away where the strip ends.</summary>
public class WQPageArrow : Component
{
    public WQSnappedPanel SnappedPanel;

    /// <summary>The arrow's picture.</summary>
    public SceneObject? Arrow;

    /// <summary>Items at a time; below 0 it leads back.</summary>
    public int Step = 1;

    public override void Start()
    {
        if (SnappedPanel.SelectedItem is { } selected)
            OnPageChange(SnappedPanel.Panel.Owner, selected);
        WQEngineNotifications.PanelSnapped += OnPageChange;
    }

    public override void OnDestroy() => WQEngineNotifications.PanelSnapped -= OnPageChange;

    /// <summary>The last item in the arrow's direction.</summary>
    public SceneObject? GetLastPage() => Step < 1 ? SnappedPanel.Items.FirstOrDefault() : SnappedPanel.Items.LastOrDefault();

    [Callable]
    public void OnClick() => OnArrowTapped();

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

    private void OnPageChange(SceneObject panel, SceneObject page)
    {
        if (panel != SnappedPanel.Panel.Owner)
            return;
        var isShown = page != GetLastPage();
        Arrow.Show(isShown);
        if (Get<Collider>() is { } collider)
            collider.Enabled = isShown;
    }
}
