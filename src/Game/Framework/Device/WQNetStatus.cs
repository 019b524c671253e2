namespace Shopvane;

/// <summary>Whether the game's own services can be reached. Without them whoever asks goes on offline.</summary>
public sealed class WQNetStatus : Component
{
    public static bool IsOnline() => DeviceInfo.Current.IsOnline;

    public override void Awake()
    {
        WQStartupManager.AddInitializer(StartupInitializer);
        ProtoExpressionInit();
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit() => ProtoExpression.RegisterFunction("isOnline", "", static args =>
    {
        ProtoExpression.CheckArgCount("isOnline", args);
        return IsOnline();
    });

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
