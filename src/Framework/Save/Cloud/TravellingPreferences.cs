namespace Shopvane;

/// <summary>
/// Much that is the player's stands in the preferences: name, face, companions, the money tree. It goes to other computers inside of the
/// save. What belongs to this computer stays here.
/// </summary>
internal static class TravellingPreferences
{
    private const string Luggage = "ArrivedPreferences";

    /// <summary>How the names of what stays begin.</summary>
    private static readonly string[] Staying =
    [
        "mute", "volume", "fullscreen", "language",
        "DeviceId", "PlayerID", "LocalPublisher", "QxUid", "QxAddressKey", "QXServerRegister",
        "CasKey_", "SecondCopy", Luggage, "Experiments", "LastVRTResponse",
        "FirstTimeGame", "WQBootstrapFirstTime", "FirstTimeScreens", "Progress", "SubProgress", "SuperProgress", "MarketRecordSummary", "MarketOfflineManager",
    ];

    public static OrderedMap Pack() => Prefs.Copy(Travels);

    /// <summary>They have come with a save, and hold when the game begins anew: what still runs may write its own until then.</summary>
    public static void Arrive(OrderedMap packed) => Prefs.SetString(Luggage, Json.Write(packed));

    public static void Unpack()
    {
        if (Json.ReadMap(Prefs.GetString(Luggage)) is { } packed)
            Prefs.Replace(Travels, packed);
        Prefs.DeleteKey(Luggage);
    }

    private static bool Travels(string key) => !Staying.Any(start => key.StartsWith(start, StringComparison.Ordinal));
}
