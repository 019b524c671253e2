namespace Shopvane;

/// <summary>Switches all components of an object on or off, but not its children.</summary>
public static class WQComponentUtil
{
    public static void DisableAllComponents(SceneObject gameObject) => SwitchAll(gameObject, false);

    public static void EnableAllComponents(SceneObject gameObject) => SwitchAll(gameObject, true);

    private static void SwitchAll(SceneObject gameObject, bool enabled)
    {
        foreach (var component in gameObject.Components.ToArray())
            component.Enabled = enabled;
    }
}
