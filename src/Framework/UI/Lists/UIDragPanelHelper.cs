namespace Shopvane;

/// <summary>Brings something in a list into its middle.</summary>
public static class UIDragPanelHelper
{
    /// <param name="safe">A list that is not shown stays as it is.</param>
    public static void SpringPanelItemCenter(DraggablePanel dragPanel, SceneObject item, bool safe = true) =>
        SpringPanelItemCenter(dragPanel, item.Position, safe);

    /// <summary>At the ends of the list its edge stops at that of the panel.</summary>
    public static void SpringPanelItemCenter(DraggablePanel dragPanel, Vector3 targetWorldPos, bool safe = true)
    {
        if (!safe || dragPanel.Owner.ActiveInHierarchy)
            dragPanel.SpringToMiddle(dragPanel.Owner.ToLocal(targetWorldPos));
    }
}
