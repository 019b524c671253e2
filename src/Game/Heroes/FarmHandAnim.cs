namespace Shopvane;

/// <summary>What people of the farm do in dialogs. The names of the clips for it begin like these.</summary>
public enum FarmHandAnim
{
    IDLE,
    BALANCE_ON_FINGER,
    READY_EXPLORE,
    CELEBRATE,
    REWARD,
    WAVE,
}
