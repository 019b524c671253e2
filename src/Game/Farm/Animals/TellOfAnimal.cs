namespace Shopvane;

/// <summary>
/// Lets the player tell everybody about a small animal. The button needs the level that opens the square, and rests for half a minute after each use.
/// </summary>
public sealed class TellOfAnimal : Component
{
    private const double QuietSeconds = 30;

    private static readonly PerRun<double> quietUntil = new(static () => 0.0);

    private ZaziZazuAnimalsCategory kind = null!;

    /// <summary>Raised when the player tells everybody about an animal of this kind.</summary>
    public static event Action<ZaziZazuAnimalsCategory>? Told;

    public void Setup(ZaziZazuAnimalsCategory kind)
    {
        this.kind = kind;
        Owner.Active = WQLevelManager.CurLevel >= SocialFeature.LevelOfSquare && Clock.RealTime >= quietUntil.Value;
    }

    [Callable]
    public void OnTell()
    {
        Owner.Active = false;
        quietUntil.Value = Clock.RealTime + QuietSeconds;
        Told?.Invoke(kind);
    }
}
