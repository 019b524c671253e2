namespace Shopvane;

/// <summary>Sparks at one moment of a clip, each time that it plays.</summary>
public sealed class ParticleAnimationTrigger : Component
{
    /// <summary>Slow frames may jump over a shorter moment.</summary>
    private const float Moment = 0.05f;

    public Clip triggerAnim;

    /// <summary>From 0, the clip's start, to 1.</summary>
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
