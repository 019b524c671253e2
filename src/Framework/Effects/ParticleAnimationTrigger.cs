namespace Shopvane;

/// <summary>Plays an effect at one moment of a clip, each time that the clip plays.</summary>
public sealed class ParticleAnimationTrigger : Component
{
    /// <summary>How long that moment lasts, as a share of the clip. Slow frames might skip a shorter one.</summary>
    private const float Moment = 0.05f;

    public Clip triggerAnim;

    /// <summary>The moment, from 0 for the clip's start to 1 for its end.</summary>
    public float triggerPoint;

    public ParticleSystem fxToTrigger;

    private bool hasTriggered;

    public override void Update()
    {
        if (hasTriggered)
            hasTriggered = fxToTrigger.IsAlive();
        else if (Get<Animation>()![triggerAnim.Name] is { IsPlaying: true, NormalizedTime: var time } && time >= triggerPoint && time <= triggerPoint + Moment)
        {
            fxToTrigger.Play();
            hasTriggered = true;
        }
    }
}
