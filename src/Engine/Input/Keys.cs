namespace Shopvane.Engine;

/// <summary>The state of the keyboard in this frame.</summary>
public static class Keys
{
    private static readonly PerRun<HashSet<Key>> Held = new(() => []);
    private static readonly PerRun<HashSet<Key>> Down = new(() => []);
    private static readonly PerRun<HashSet<Key>> Up = new(() => []);

    /// <summary>Keys that were pressed while a text field had the focus. The game isn't told of their release either.</summary>
    private static readonly PerRun<HashSet<Key>> Typed = new(() => []);

    /// <summary>The number from 1 to 9 that was pressed in this frame; 0 for none.</summary>
    public static int NumberWentDown
    {
        get
        {
            for (var number = 1; number <= 9; number++)
                if (WentDown(Key.Number0 + number))
                    return number;
            return 0;
        }
    }

    public static bool IsDown(Key key) => Held.Value.Contains(key);

    public static bool WentDown(Key key) => Down.Value.Contains(key);

    /// <summary>Whether a key was released in this frame. Escape works as the back key when it is released.</summary>
    public static bool WentUp(Key key) => Up.Value.Contains(key);

    internal static void Step()
    {
        Down.Value.Clear();
        Up.Value.Clear();
    }

    internal static void Set(Key key, bool isDown)
    {
        // Together with Control, or Command on a Mac, a key has another meaning: Command+M minimises the window and must not open the map.
        if (isDown && IsDown(Key.Control) && TextField.Focused == null)
            return;
        if (isDown ? !Held.Value.Add(key) : !Held.Value.Remove(key))
            return;
        if (isDown && TextField.Focused != null)
            Typed.Value.Add(key);
        else if (isDown)
            Down.Value.Add(key);
        else if (!Typed.Value.Remove(key))
            Up.Value.Add(key);
    }
}
