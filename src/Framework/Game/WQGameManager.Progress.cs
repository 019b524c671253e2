namespace Shopvane;

public partial class WQGameManager
{
    private const string SummaryKey = "MarketRecordSummary";

    private static readonly KeptNumber<int> progress = new("Progress"), subProgress = new("SubProgress"), superProgress = new("SuperProgress");

    /// <summary>How far the player has come, in numbers that are known before the saved game is read.</summary>
    public static int Progress
    {
        get => progress.Value;
        set => progress.Value = value;
    }

    public static int SubProgress
    {
        get => subProgress.Value;
        set => subProgress.Value = value;
    }

    /// <summary>How often the player has started from scratch.</summary>
    public static int SuperProgress
    {
        get => superProgress.Value;
        set => superProgress.Value = value;
    }

    public static string? Details { get; private set; }

    public static string? ReadBlobSummaryContents() => Prefs.HasKey(SummaryKey) ? Prefs.GetString(SummaryKey) : null;

    /// <summary>Deletes only what is stored: until the game ends, the numbers stay as they are.</summary>
    public static void ResetProgress()
    {
        Prefs.DeleteKey("Progress");
        Prefs.DeleteKey("SubProgress");
        Prefs.DeleteKey("SuperProgress");
    }

    public void SaveUserBlobSummary()
    {
        if (!IsOwnWorldHere || registeredForUserBlobSummary.Alive() is not { } supplier)
            return;
        Prefs.SetString(SummaryKey, $"{{\"SummaryData\":{Json.Write(supplier.GetBlobSummaryDataToSave())}}}");
        Prefs.Save();
    }

    public void SaveUserBlobProgress()
    {
        if (!IsOwnWorldHere)
            return;
        Progress = LivingProgress().Sum(static p => p.GetBlobProgressToSave());
        SubProgress = LivingProgress().Sum(static p => p.GetBlobSubProgressToSave());
        Details = Json.Write(GatherBlobSummaryDetails());
    }
}
