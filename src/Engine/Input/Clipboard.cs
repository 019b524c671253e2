namespace Shopvane.Engine;

/// <summary>The system's clipboard, as the window gives it.</summary>
public static class Clipboard
{
    public static Func<string>? Read { get; set; }

    public static Action<string>? Write { get; set; }

    public static string Paste() => Read?.Invoke() ?? "";
}
