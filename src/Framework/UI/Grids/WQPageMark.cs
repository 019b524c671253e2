namespace Shopvane;

/// <summary>A mark for one item of a strip. It leads there, and shows whether that item is selected.</summary>
public class WQPageMark : Component
{
    public WQSnappedPanel SnappedPanel;
    public SceneObject? OnVisual, OffVisual;

    /// <summary>The item that the mark stands for.</summary>
    public SceneObject? TargetPage;

    public override void Start()
    {
        if (SnappedPanel.SelectedItem is { } selected)
            OnPageChange(SnappedPanel.Panel.Owner, selected);
        WQEngineNotifications.PanelSnapped += OnPageChange;
    }

    public override void OnDestroy() => WQEngineNotifications.PanelSnapped -= OnPageChange;

    [Callable]
    public void OnClick() => OnMarkTapped();

    public void OnMarkTapped() => SnappedPanel.SelectedItem = TargetPage;

    private void OnPageChange(SceneObject panel, SceneObject page)
    {
        if (panel != SnappedPanel.Panel.Owner)
            return;
        OnVisual.Show(page == TargetPage);
        OffVisual.Show(page != TargetPage);
    }
}
