namespace Shopvane;

/// <summary>Shows the one object that belongs to a state.</summary>
public sealed class GameObjectSwitch : Component
{
    public KeyGameObjectPair[] sprites = [];

    public void SetState(string state)
    {
        foreach (var pair in sprites)
            pair.gameObject.Show(pair.key == state);
    }
}
