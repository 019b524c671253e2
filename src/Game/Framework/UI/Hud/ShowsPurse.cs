namespace Shopvane;

/// <summary>On a HUD that comes and goes: its counters begin with what the player has.</summary>
public class ShowsPurse : Component
{
    public override void Start()
    {
        foreach (var display in Get<WQHud>()!.ResourceDisplays)
            display.SetAmount(InventoryHelper.CountOf(display.ResourceName));
    }
}
