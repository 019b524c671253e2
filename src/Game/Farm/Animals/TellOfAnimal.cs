namespace Shopvane;

/// <summary>
/// Lets everybody know of a small animal. The button is there for who is old enough to talk to
/// them, and again half a minute after the last time.
/// </summary>
public sealed class TellOfAnimal : Component
{
    private const double QuietSeconds = 30;

    private static readonly PerRun<double> quietUntil = new(static () => 0.0);

    private ZaziZazuAnimalsCategory kind = null!;

    /// <summary>Everybody shall know that the player has raised one of this kind.</summary>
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
