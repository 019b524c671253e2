namespace Shopvane;

/// <summary>Says which server values may change while the game runs, and asks for them when the connection comes back.</summary>
public sealed class RuntimeManager : Component
{
    public override void Awake()
    {
        WQVRuntime.VRuntimeUpdateProcessor = VRuntimeUpdateProcessor;
        WQVRuntime.OnVRuntimeChanged += OnVRuntimeChangedCheckMinAppVersion;
        WQEngineNotifications.ConnectionEvent += OnConnectionChanged;
    }

    public override void OnDestroy()
    {
        WQVRuntime.VRuntimeUpdateProcessor = null;
        WQVRuntime.OnVRuntimeChanged -= OnVRuntimeChangedCheckMinAppVersion;
        WQEngineNotifications.ConnectionEvent -= OnConnectionChanged;
    }

    /// <summary>Only values of announcements to all players are applied while the game runs.</summary>
    internal static bool VRuntimeUpdateProcessor(OrderedMap newData, OrderedMap currentData)
    {
        return Update("SystemMessageEnabled", false, SavedValue.Read)
            | Update("ForceUpgradeMinAppVersion", 0, SavedValue.Read)
            | Update("SystemMessageText", "Default System Message", SavedValue.Read)
            | Update("SystemMessageType", "FORCE_UPGRADE", SavedValue.Read);

        bool Update<T>(string key, T standard, Func<OrderedMap, string, T, T> read) where T : notnull
        {
            var value = read(newData, key, standard);
            if (value.Equals(read(currentData, key, standard)))
                return false;
            currentData[key] = value;
            return true;
        }
    }

    private void OnVRuntimeChangedCheckMinAppVersion(OrderedMap newData, OrderedMap oldData)
    {
        WQSystemMessageManager.ExternalForcedUpgrade = TypeOf(newData) == TypeOf(oldData);
        StartRoutine(WQSystemMessageManager.CheckForSystemMessages());

        static string TypeOf(OrderedMap values) => SavedValue.Read(values, "SystemMessageType", "FORCE_UPGRADE");
    }

    private static void OnConnectionChanged(bool online)
    {
        if (online && WQVRuntime.Instance != null)
            WQVRuntime.Instance.CheckNow();
    }
}
