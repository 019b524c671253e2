namespace Shopvane;

/// <summary>The map on the HUD.</summary>
public class MapSign : WindowSign
{
    protected override void OpenWindow() => WQUIManager.Instance?.OpenCustomDialog<ValleyMap>();
}
