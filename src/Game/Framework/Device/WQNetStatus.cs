namespace Shopvane;

/// <summary>The game's own services are not reached yet: whoever asks goes on offline.</summary>
public sealed class WQNetStatus : Component
{
    public static bool IsOnline() => false;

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
