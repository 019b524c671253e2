using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Shows announcements to all players, and notices that keep some of them out. Each routine ends when its
/// notice is closed. Two kinds of notices can't be closed, so that the game stops there.
/// </summary>
public static class WQSystemMessageManager
{
    public delegate void SystemMessageEvent(string eventType, SystemMessageType messageType, int minRequiredAppVersion);

    /// <summary>Raised when a notice is shown ("view"), and when its button is pressed ("accept").</summary>
    public static event SystemMessageEvent? OnSystemMessageEvent;

    /// <summary>Whether the player is too young to use this account here.</summary>
    public static bool COPPAFlag { get; set; }

    /// <summary>Whether the server's values have changed while the game runs, and still ask for a newer version.</summary>
    public static bool ExternalForcedUpgrade { get; set; }

    /// <summary>Shows the notices that the server's values ask for.</summary>
    public static IEnumerator CheckForSystemMessages()
    {
        yield return ShowCOPPAWarning();
        if (!ValueOf("SystemMessageEnabled", false, SavedValue.Read))
            yield break;
        var version = ValueOf("ForceUpgradeMinAppVersion", 0, SavedValue.Read);
        var text = ValueOf("SystemMessageText", "Default System Message", SavedValue.Read);
        yield return ValueOf("SystemMessageType", "FORCE_UPGRADE", SavedValue.Read) switch
        {
            "FORCE_UPGRADE" => ShowForceUpgrade(version),
            "SYSTEM_MESSAGE" => ShowSystemMessage(text, block: false, version),
            "SYSTEM_MESSAGE_BLOCK" => ShowSystemMessage(text, block: true, version),
            _ => null,
        };
    }

    public static IEnumerator ShowCOPPAWarning()
    {
        if (!COPPAFlag)
            yield break;
        Open("COPPAWarning", null, HandleCOPPAWarningCallback);
        Raise("view", SystemMessageType.COPPAWarning, 0);
        while (true)
            yield return null;
    }

    /// <summary>Ends at once if this version is new enough; if not, the game stops here.</summary>
    public static IEnumerator ShowForceUpgrade(int minimumRequiredAppVersion)
    {
        if (minimumRequiredAppVersion < QXConstants.AppVersionRequiredByForcedUpdate)
            yield break;
        Open("ForceUpgrade", "SystemMessage_ForceUpgrade_ButtonText", () => HandleForceUpgradeCallback(minimumRequiredAppVersion));
        Raise("view", SystemMessageType.ForceUpgrade, minimumRequiredAppVersion);
        while (true)
            yield return null;
    }

    /// <param name="message">The text, which is shown as it is.</param>
    /// <param name="block">Whether the game closes afterwards.</param>
    public static IEnumerator ShowSystemMessage(string message, bool block, int minimumRequiredAppVersion)
    {
        var keys = block ? "SystemMessage_Block_" : "SystemMessage_";
        var isDone = false;
        // Without a dialog, nobody could press its button.
        if (WQGenericDialog.Open(VLoc.T("Dialogs", keys + "Title"), message, VLoc.T("Dialogs", keys + "ButtonText"), Done, Done) == null)
            yield break;
        Raise("view", TypeOf(block), minimumRequiredAppVersion);
        while (!isDone)
            yield return null;

        void Done()
        {
            isDone = true;
            HandleSystemMessageCallback(block, minimumRequiredAppVersion);
        }
    }

    public static void HandleCOPPAWarningCallback()
    {
        App.Quit();
        Raise("accept", SystemMessageType.COPPAWarning, 0);
    }

    /// <summary>Opens the web page of the newest version. The notice stays open.</summary>
    public static void HandleForceUpgradeCallback(int minimumRequiredAppVersion)
    {
        UrlOpener.Show(PageOf("AndroidMarketURL") ?? PageOf("AppStoreURL"));
        Raise("accept", SystemMessageType.ForceUpgrade, minimumRequiredAppVersion);
    }

    public static void HandleSystemMessageCallback(bool block, int minimumRequiredAppVersion)
    {
        Raise("accept", TypeOf(block), minimumRequiredAppVersion);
        if (block)
            App.Quit();
    }

    private static string? PageOf(string key) =>
        SavedValue.Read(WQVRuntime.Values, key, WQProtoDatabase.GetSetting(key)?.stringValue ?? "") is { Length: > 0 } page ? page : null;

    /// <summary>The value for players on this platform, or else the one for everybody.</summary>
    private static T ValueOf<T>(string key, T standard, Func<OrderedMap, string, T, T> read) =>
        read(WQVRuntime.Values, key + "Android", read(WQVRuntime.Values, key, standard));

    private static SystemMessageType TypeOf(bool block) => block ? SystemMessageType.SystemMessageBlock : SystemMessageType.SystemMessage;

    private static void Open(string name, string? buttonKey, Action press)
    {
        var dialog = WQGenericMultifunctionDialog.OpenLocalized(
            $"SystemMessage_{name}_Title", $"SystemMessage_{name}_Description", buttonKey ?? "SystemMessage_Block_ButtonText");
        if (dialog == null)
            return;
        dialog.SetButtonCallbacks([press]);
        dialog.ShowCloseButton = dialog.DismissOnAnyButton = dialog.DismissOnFocusOutside = false;
    }

    private static void Raise(string eventType, SystemMessageType type, int version) => OnSystemMessageEvent?.Invoke(eventType, type, version);
}
