namespace Shopvane;

/// <summary>
/// The preferences hold much that is the player's: name, face, companions, the money tree. These are part of the saved game, and nowhere else on the
/// disk, so that a reward and the note that it was given always match. Only the preferences of this computer have a file of their own.
/// </summary>
public static class SavedPreferences
{
    /// <summary>How the names of this computer's own preferences begin.</summary>
    private static readonly string[] Settings =
    [
        "mute", "volume", "fullscreen", "window-", "language", "hud-",
        "FirstTimeGame", "DeviceId", "PlayerID", "LocalPublisher", "QxUid", "QxAddressKey", "QXServerRegister",
        "CasKey_", "SecondCopy", "HasOwnAccount", "ReceiveLaunchData", "Experiments", "LastVRTResponse", "LastSwitches",
        "Progress", "SubProgress", "SuperProgress", "MarketRecordSummary", "MarketOfflineManager", "VisitsToTell",
    ];

    /// <summary>Whether the start of the program has just restored the preferences.</summary>
    private static readonly PerRun<bool> isRestored = new(static () => false);

    /// <param name="file">Holds the preferences of this computer.</param>
    public static void Open(string file) => Prefs.Open(file, IsSaved, WQGameManager.RequestSaveUserBlob);

    /// <summary>Restores the preferences before the first scene does, so that its first frame doesn't wait for the disk.</summary>
    /// <exception cref="UnauthorizedAccessException">The saved game belongs to another user. Waiting for it wouldn't help.</exception>
    public static void RestoreAhead()
    {
        try
        {
            Take();
            isRestored.Value = true;
        }
        catch (IOException)
        {
            // The first scene waits for the player's folder.
        }
    }

    /// <summary>Replaces the player's preferences with those in the saved game. A save from before they were part of it changes nothing.</summary>
    /// <returns>False if the saved game is out of reach. The game must not go on then: it would save that the player has none.</returns>
    public static bool Restore()
    {
        if (isRestored.Value)
        {
            isRestored.Value = false;
            return true;
        }
        try
        {
            Take();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    internal static OrderedMap Copy() => Prefs.Copy(IsSaved);

    private static void Take()
    {
        var metaData = new WQBlobIO().ReadGame()?.GetValueOrDefault("MetaData") as OrderedMap;
        if (metaData?.GetValueOrDefault("Preferences") is OrderedMap saved)
            Prefs.Replace(IsSaved, saved);
    }

    private static bool IsSaved(string key) => !Settings.Any(start => key.StartsWith(start, StringComparison.Ordinal));
}
