namespace Shopvane;

public enum SystemMessageType
{
    ForceUpgrade,
    SystemMessage,
    SystemMessageBlock,
    COPPAWarning,
}
