using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Lets scripted players close a window that the game has opened by itself, if it is in their way. What a touch or the script has opened stays.
/// </summary>
internal static class UncalledWindows
{
    private static readonly PerRun<HashSet<WQDialog>> Open = new(static () => []);

    /// <summary>Starts to watch for such windows, in this run of the game.</summary>
    public static void Watch()
    {
        WQEngineNotifications.UIOpenDialog += static _ =>
        {
            if (App.IsInFrame && GameDriver.RestingSeconds >= Diary.AnswerSeconds)
                Open.Value.Add(WQUIManager.Instance!.GetOpenDialogs()[^1]);
        };
        GameDriver.IsKeptFrom = static target =>
            WQUIManager.Instance!.TopWindow is { } newest
            && Open.Value.Contains(newest)
            && !target.IsPartOf(newest.dialogContainer);
    }
}
