namespace Shopvane;

/// <summary>
/// Much that is the player's stands in the preferences: name, face, companions, the money tree. It is part of the saved game, and nowhere
/// else on the disk, so that what was given and what it was given for are always of one moment. Only what belongs to this computer has a
/// file of its own.
/// </summary>
public static class SavedPreferences
{
    /// <summary>How the names of what belongs to the computer begin.</summary>
    private static readonly string[] Settings =
    [
        "mute", "volume", "fullscreen", "language", "hud-",
        "FirstTimeGame", "DeviceId", "PlayerID", "LocalPublisher", "QxUid", "QxAddressKey", "QXServerRegister",
        "CasKey_", "SecondCopy", "ReceiveLaunchData", "Experiments", "LastVRTResponse",
        "Progress", "SubProgress", "SuperProgress", "MarketRecordSummary", "MarketOfflineManager", "VisitsToTell",
    ];

    /// <param name="file">Where the computer's own are kept.</param>
    public static void Open(string file) => Prefs.Open(file, IsSaved, WQGameManager.RequestSaveUserBlob);

    /// <summary>Those of the saved game take the place of all that are known. One from before they were part of it changes nothing.</summary>
    public static void Restore()
    {
        if (new WQBlobIO().ReadGame()?.GetValueOrDefault("MetaData") is OrderedMap metaData && metaData.GetValueOrDefault("Preferences") is OrderedMap saved)
            Prefs.Replace(IsSaved, saved);
    }

    internal static OrderedMap Copy() => Prefs.Copy(IsSaved);

    private static bool IsSaved(string key) => !Settings.Any(start => key.StartsWith(start, StringComparison.Ordinal));
}
