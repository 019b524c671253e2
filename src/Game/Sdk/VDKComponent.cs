namespace QX.Vdk;

/// <summary>Carries the client of our services through the game, and steps it.</summary>
public sealed class VDKComponent : Component
{
    private static VDKComponent? singleton;

    /// <summary>Once a frame, to those who have something to send.</summary>
    public event Action? PerFrameUpdate;

    public static VDKComponent Singleton => Initialize();

    /// <summary>Makes it, unless it is there.</summary>
    public static VDKComponent Initialize()
    {
        if (singleton == null)
            singleton = new SceneObject("VDK") { KeepAcrossLoads = true }.Add<VDKComponent>();
        return singleton;
    }

    public override void Update() => PerFrameUpdate?.Invoke();
}
