namespace Shopvane;

/// <summary>Stands in the start for signing in. Signing in itself is the social networks' matter.</summary>
public sealed class WQQXAuthInitializer : Component
{
    public enum ErrorCode
    {
        None = 0,
        Mismatch = 1,
        Unknown = 2,
    }

    public static bool authSuccess { get; private set; }

    public static Action? AuthAction { get; set; }

    public static ErrorCode errorCode { get; set; }

    public override void Awake()
    {
        authSuccess = false;
        AuthAction = null;
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQNetStatus), typeof(WQVRuntime));
    }

    /// <summary>The composition root adds a dependency to it.</summary>
    public IEnumerator StartupInitializer()
    {
        yield break;
    }
}
