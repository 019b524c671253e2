namespace Shopvane;

/// <summary>Notes what helps to explain a crash. The notes stay on this computer, as lines of the log.</summary>
public static class WQCrashReporter
{
    private static bool isOptedOut;

    /// <summary>Notes something that happened, in case the game crashes later.</summary>
    public static void LeaveBreadcrumb(string text) => Report(text);

    public static void SetOptOut(bool optOut) => isOptedOut = optOut;

    public static void SetUsername(string name) => Report("The player is " + name);

    private static void Report(string text)
    {
        if (!isOptedOut)
            Log.Info("[crash report] " + text);
    }
}
