/*
 * Keeps the player's progress figures and a summary in the preferences, apart from the save
 * itself. The three figures share Read and Write, each with its own key and static cache.
 * SaveUserBlobProgress and SaveUserBlobSummary collect fresh values from the registered
 * components.
 */
using System.Globalization;

namespace Shopvane;

public partial class WQGameManager
{
    private const string SummaryKey = "MarketRecordSummary";

    private static int progress, subProgress, superProgress;

    /// <summary>How far the player came, in figures that are there before the saved game is read.</summary>
    public static int Progress
    {
        get => Read("Progress", ref progress);
        set => Write("Progress", ref progress, value);
    }

    public static int SubProgress
    {
        get => Read("SubProgress", ref subProgress);
        set => Write("SubProgress", ref subProgress, value);
    }

    /// <summary>Counts the times the player started from scratch.</summary>
    public static int SuperProgress
    {
        get => Read("SuperProgress", ref superProgress);
        set => Write("SuperProgress", ref superProgress, value);
    }

    /// <summary>
    /// Held in memory only: null until SaveUserBlobProgress has run.
    /// </summary>
    public static string? Details { get; private set; }

    public static string? ReadBlobSummaryContents() => Prefs.HasKey(SummaryKey) ? Prefs.GetString(SummaryKey) : null;

    public static void ResetProgress()
    {
        Prefs.DeleteKey("Progress");
        Prefs.DeleteKey("SubProgress");
        Prefs.DeleteKey("SuperProgress");
    }

    public void SaveUserBlobSummary()
    {
        // A friend's world or one not fully loaded must not overwrite the player's own summary.
        if (VisitMode || !entitiesLoaded || registeredForUserBlobSummary.Alive() is not { } supplier)
            return;
        // The doubled braces print as single ones, so the result is an object with the one member
        // "SummaryData".
        Prefs.SetString(SummaryKey, $"{{\"SummaryData\":{Json.Write(supplier.GetBlobSummaryDataToSave())}}}");
        Prefs.Save();
    }

    public void SaveUserBlobProgress()
    {
        if (VisitMode || !entitiesLoaded)
            return;
        // Each component reports its share: 3 and 4 make 7.
        Progress = LivingProgress().Sum(static p => p.GetBlobProgressToSave());
        SubProgress = LivingProgress().Sum(static p => p.GetBlobSubProgressToSave());
        Details = Json.Write(GatherBlobSummaryDetails());
    }

    private static int Read(string key, ref int cache)
    {
        // A cache of 0 counts as not read yet. Missing or unreadable text leaves it at 0, and the
        // next call tries again.
        if (cache == 0 && int.TryParse(Prefs.GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var saved))
            cache = saved;
        return cache;
    }

    private static void Write(string key, ref int cache, int value)
    {
        // Read fills the cache first, so with "120" stored, writing 120 costs no save even on the
        // first call.
        if (Read(key, ref cache) == value)
            return;
        cache = value;
        Prefs.SetString(key, value.ToString(CultureInfo.InvariantCulture));
        Prefs.Save();
    }
}
