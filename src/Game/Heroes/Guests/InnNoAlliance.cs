namespace Shopvane;

/// <summary>Tells a player without an alliance whom the inn is for, and leads to the alliances.</summary>
public class InnNoAlliance : Component
{
    [Callable]
    public void OnLook()
    {
        WQUIManager.CloseDialog(Owner);
        AllianceManager.OpenManagerOrLockedDialog();
    }
}
