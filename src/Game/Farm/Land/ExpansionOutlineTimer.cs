namespace Shopvane;

/// <summary>Keeps the outlines of plots from pulsing in step.</summary>
public class ExpansionOutlineTimer : Component
{
    public override void Start()
    {
        if (Get<Animation>()?["ExpansionOutline"] is { } pulse)
            (pulse.NormalizedTime, pulse.Speed) = (Rng.Range(0f, 1f), Rng.Range(0.4f, 0.6f));
    }
}
