/*
 * Tells MarketBuilding.Improve what was paid for, which decides how it is celebrated.
 */
namespace Shopvane;

public enum JzUpgradeType
{
    Unlock = 0,
    Upgrade = 1,
    Star = 2,
}
