namespace Shopvane;

/// <summary>The area in which menus of everything below it should open.</summary>
public class WQContextMenuBounds : Component
{
    public SceneObject UpperLeftLimit, LowerRightLimit;
}
