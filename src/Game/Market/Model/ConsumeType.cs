namespace Shopvane;

/// <summary>What gems were spent on.</summary>
public enum ConsumeType
{
    Upspeed = 0,
    Expand = 1,
    Upgrade = 2,
    Authorize = 3,
    Unlock = 4,
}
