namespace Shopvane;

/// <summary>
/// Much that is the player's stands in the preferences: name, face, companions, the money tree. It goes to other computers inside of the
/// save. What belongs to this computer stays here.
/// </summary>
internal static class TravellingPreferences
{
    /// <summary>How the names of what stays begin.</summary>
    private static readonly string[] Staying =
    [
        "mute", "volume", "fullscreen", "language",
        "DeviceId", "PlayerID", "LocalPublisher", "QxUid", "QxAddressKey", "QXServerRegister",
        "CasKey_", "SecondCopy", "Experiments", "LastVRTResponse",
        "FirstTimeGame", "WQBootstrapFirstTime", "Progress", "SubProgress", "SuperProgress", "MarketRecordSummary", "MarketOfflineManager",
    ];

    public static OrderedMap Pack() => Prefs.Copy(Travels);

    public static void Unpack(OrderedMap packed) => Prefs.Replace(Travels, packed);

    private static bool Travels(string key) => !Staying.Any(start => key.StartsWith(start, StringComparison.Ordinal));
}
