namespace Shopvane;

/// <summary>Scrolls a list so that something in it comes to its middle.</summary>
public static class UIDragPanelHelper
{
    /// <param name="safe">Whether a list that isn't shown stays as it is.</param>
    public static void SpringPanelItemCenter(DraggablePanel dragPanel, SceneObject item, bool safe = true) =>
        SpringPanelItemCenter(dragPanel, item.Position, safe);

    /// <summary>The list doesn't scroll beyond its ends, even if the target then isn't in the middle.</summary>
    public static void SpringPanelItemCenter(DraggablePanel dragPanel, Vector3 targetWorldPos, bool safe = true)
    {
        if (!safe || dragPanel.Owner.ActiveInHierarchy)
            dragPanel.SpringToMiddle(dragPanel.Owner.ToLocal(targetWorldPos));
    }
}
