/*
 * The states of a room, which InnHeroCard derives from its guest.
 */
namespace Shopvane;

public enum InnState
{
    VACANT,
    AVAILABLE,
    BUSY,
    EXPIRED,
}
