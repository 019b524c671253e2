/*
 * Lets an item made in another workshop start only while that one is Idle.
 */
namespace Shopvane;

public enum CraftingState
{
    Idle = 0,
    Working = 1,
    Done = 2,
}
