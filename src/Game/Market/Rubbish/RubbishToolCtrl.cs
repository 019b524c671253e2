namespace Shopvane;

/// <summary>The broom: it sweeps once and is gone.</summary>
public class RubbishToolCtrl : Component
{
    private const string Sweeping = "saodi";

    public Animation toolAnimation;

    public void SetUp(Action? sweepComplete) => StartRoutine(Sweep(sweepComplete));

    private IEnumerator Sweep(Action? sweepComplete)
    {
        WQEngineNotifications.RaiseSound("sndSweep");
        toolAnimation.Play(Sweeping);
        yield return Wait.Clip(toolAnimation, Sweeping);
        sweepComplete?.Invoke();
        Destroy(Owner);
    }
}
