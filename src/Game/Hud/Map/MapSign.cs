namespace Shopvane;

/// <summary>The map's button on the HUD.</summary>
public class MapSign : WindowSign
{
    /// <summary>A single place needs no map. The same places can be reached from both HUDs.</summary>
    public override bool IsNeeded => HudEntry.In(HudGroup.Places).Count(static entry => entry.IsOpen && entry.IsKnown) > 1;

    protected override void OpenWindow() => WQUIManager.Instance?.OpenCustomDialog<ValleyMap>();
}
