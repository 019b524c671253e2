namespace Shopvane;

/// <summary>
/// The hub of the running game: it brings up the managers, the HUD and the world, steps saves and posted work each frame,
/// and can tear everything down and start again.
/// </summary>
public partial class WQGameManager : Component
{
    private readonly WQSynchronizationContext syncContext = new();

    public static WQGameManager? Instance { get; private set; }

    /// <summary>Between the last save and this start; zero until known.</summary>
    public static TimeSpan TimeSinceLastPlayed { get; private set; }

    public override void Attached()
    {
        if (GetType() == typeof(WQGameManager))
            Instance = this;
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }
}
