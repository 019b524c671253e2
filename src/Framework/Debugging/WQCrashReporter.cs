namespace Shopvane;

/// <summary>What should be known of a run that ends badly. Reports stay on this computer, as lines of the log.</summary>
public static class WQCrashReporter
{
    private static bool isOptedOut;

    /// <summary>A trace of what happened before.</summary>
    public static void LeaveBreadcrumb(string text) => Report(text);

    public static void SetOptOut(bool optOut) => isOptedOut = optOut;

    public static void SetUsername(string name) => Report("The player is " + name);

    private static void Report(string text)
    {
        if (!isOptedOut)
            Log.Info("[crash report] " + text);
    }
}
