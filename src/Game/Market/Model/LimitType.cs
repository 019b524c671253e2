/*
 * Numbers five limits from 0, so an unset value is None.
 */
namespace Shopvane;

public enum LimitType
{
    None = 0,
    A = 1,
    B = 2,
    C = 3,
    D = 4,
}
