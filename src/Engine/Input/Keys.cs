namespace Shopvane.Engine;

/// <summary>The keyboard, to be asked in any frame.</summary>
public static class Keys
{
    private static readonly PerRun<HashSet<Key>> Held = new(() => []);
    private static readonly PerRun<HashSet<Key>> Down = new(() => []);
    private static readonly PerRun<HashSet<Key>> Up = new(() => []);

    public static bool IsDown(Key key) => Held.Value.Contains(key);

    public static bool WentDown(Key key) => Down.Value.Contains(key);

    /// <summary>Let go in this frame. Escape is the back key on release.</summary>
    public static bool WentUp(Key key) => Up.Value.Contains(key);

    internal static void Step()
    {
        Down.Value.Clear();
        Up.Value.Clear();
    }

    internal static void Set(Key key, bool isDown)
    {
        if (isDown && Held.Value.Add(key))
            Down.Value.Add(key);
        // In a text field Escape only leaves it.
        else if (!isDown && Held.Value.Remove(key) && !(key == Key.Escape && TextField.TookEscape))
            Up.Value.Add(key);
    }
}
