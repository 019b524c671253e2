namespace Shopvane;

/// <summary>The map on the HUD.</summary>
public class MapSign : WindowSign
{
    /// <summary>A single place needs no map. From both HUDs the same places are reached.</summary>
    public override bool IsNeeded => HudEntry.In(HudGroup.Places).Count(static entry => entry.IsOpen && entry.IsKnown) > 1;

    protected override void OpenWindow() => WQUIManager.Instance?.OpenCustomDialog<ValleyMap>();
}
