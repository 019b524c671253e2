namespace Shopvane;

/// <summary>Starts its object's animation after a random time, so that objects of one kind don't move in step.</summary>
public sealed class delayAnimationStart : Component
{
    private const float Longest = 10f;

    public override void Start() => StartRoutine(waitToAnimate());

    private IEnumerator waitToAnimate()
    {
        yield return Wait.Seconds(Rng.Range(0f, Longest));
        Get<Animation>()!.Play();
    }
}
