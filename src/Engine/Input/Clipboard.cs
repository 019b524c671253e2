namespace Shopvane.Engine;

/// <summary>The system's clipboard, which the window provides.</summary>
public static class Clipboard
{
    public static Func<string>? Read { get; set; }

    public static Action<string>? Write { get; set; }

    public static string Paste() => Read?.Invoke() ?? "";
}
