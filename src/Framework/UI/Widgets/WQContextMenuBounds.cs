namespace Shopvane;

/// <summary>The area in which the menus of everything below it should open.</summary>
public class WQContextMenuBounds : Component
{
    public SceneObject UpperLeftLimit, LowerRightLimit;
}
