/*
 * Pairs a state's key with the object that GameObjectSwitch shows for it.
 */
namespace Shopvane;

[Authored]
public sealed class KeyGameObjectPair
{
    public string key = "";
    public SceneObject? gameObject;
}
