using QX.Vdk;

namespace Shopvane;

/// <summary>
/// What we have to tell all players, and what keeps some of them out. Whoever shows a notice runs it to its end, and so waits as long
/// as it stands: two of them for good.
/// </summary>
public static class WQSystemMessageManager
{
    public delegate void SystemMessageEvent(string eventType, SystemMessageType messageType, int minRequiredAppVersion);

    /// <summary>A notice was shown ("view"), or its button pressed ("accept").</summary>
    public static event SystemMessageEvent? OnSystemMessageEvent;

    /// <summary>The player's account may not be used here because of his age.</summary>
    public static bool COPPAFlag { get; set; }

    /// <summary>What we send has changed while the game runs, and still asks for a newer one.</summary>
    public static bool ExternalForcedUpgrade { get; set; }

    /// <summary>Shows what the server's values ask for.</summary>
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
            "SYSTEM_MESSAGE" => ShowSystemMessage(text, false, version),
            "SYSTEM_MESSAGE_BLOCK" => ShowSystemMessage(text, true, version),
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

    /// <summary>Ends at once for a version that this one serves; else the game stops here.</summary>
    public static IEnumerator ShowForceUpgrade(int minimumRequiredAppVersion)
    {
        if (minimumRequiredAppVersion < QXConstants.AppVersionRequiredByForcedUpdate)
            yield break;
        Open("ForceUpgrade", "SystemMessage_ForceUpgrade_ButtonText", () => HandleForceUpgradeCallback(minimumRequiredAppVersion));
        Raise("view", SystemMessageType.ForceUpgrade, minimumRequiredAppVersion);
        while (true)
            yield return null;
    }

    /// <param name="message">Shown as it stands.</param>
    /// <param name="block">The game closes afterwards.</param>
    public static IEnumerator ShowSystemMessage(string message, bool block, int minimumRequiredAppVersion)
    {
        var keys = block ? "SystemMessage_Block_" : "SystemMessage_";
        var isDone = false;
        // Without a screen for it nobody could press the button.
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

    /// <summary>Opens the page with the newest version. The notice stays.</summary>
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

    /// <summary>What is said to this kind of player alone, or else to everybody.</summary>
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
