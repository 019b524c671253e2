/*
 * Numbers the ten market levels from 1, so an unset value, 0, matches none.
 */
namespace Shopvane;

public enum MarketLevel
{
    Market_LV_1 = 1,
    Market_LV_2 = 2,
    Market_LV_3 = 3,
    Market_LV_4 = 4,
    Market_LV_5 = 5,
    Market_LV_6 = 6,
    Market_LV_7 = 7,
    Market_LV_8 = 8,
    Market_LV_9 = 9,
    Market_LV_10 = 10,
}
