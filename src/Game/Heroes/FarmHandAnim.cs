namespace Shopvane;

/// <summary>What people of the farm do in dialogs. The names of their clips begin with these.</summary>
public enum FarmHandAnim
{
    IDLE,
    BALANCE_ON_FINGER,
    READY_EXPLORE,
    CELEBRATE,
    REWARD,
    WAVE,
}
