namespace Shopvane;

/// <summary>Watches whether the game's own services can be reached. Without them, the game goes on offline.</summary>
public sealed class WQNetStatus : Component
{
    public const float intervalInSeconds = 10f;

    private static readonly PerRun<bool> hasNetwork = new(static () => true);

    public static bool IsOnline() => DeviceInfo.Current.IsOnline && hasNetwork.Value;

    public override void Awake()
    {
        WQStartupManager.AddInitializer(StartupInitializer);
        StartRoutine(WatchNetwork());
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("isOnline", "", static args =>
    {
        ProtoExpression.CheckArgCount("isOnline", args);
        return IsOnline();
    });

    private static IEnumerator WatchNetwork()
    {
        while (true)
        {
            var isOpen = ServiceAddresses.Current.IsNetworkOpen();
            if (hasNetwork.Value != isOpen)
            {
                hasNetwork.Value = isOpen;
                WQEngineNotifications.RaiseConnectionChanged(IsOnline());
            }
            yield return Wait.Seconds(intervalInSeconds);
        }
    }

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
