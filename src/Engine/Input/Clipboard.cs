namespace Shopvane.Engine;

/// <summary>The system's clipboard; the window gives it, tests set their own.</summary>
public static class Clipboard
{
    private static readonly PerRun<string> Kept = new(() => "");

    public static Func<string>? Read { get; set; }

    public static Action<string>? Write { get; set; }

    public static string Paste() => Read?.Invoke() ?? Kept.Value;

    public static void Copy(string text)
    {
        Kept.Value = text;
        Write?.Invoke(text);
    }
}
