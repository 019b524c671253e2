namespace Shopvane;

/// <summary>Gives several figures the first pose of a clip, some time after they are shown.</summary>
public sealed class AnimationReset : Component
{
    public Clip defaultAnimation;

    public Animation[] animComponents = [];

    /// <summary>Seconds to wait.</summary>
    public float delay;

    public override void OnEnable() => StartRoutine(Reset());

    private IEnumerator Reset()
    {
        yield return Wait.Seconds(delay);
        foreach (var player in animComponents)
        {
            if (player == null || !player.Owner.ActiveInHierarchy || !player.Play(defaultAnimation.Name))
                continue;
            player[defaultAnimation.Name]!.Time = 0f;
            player.Sample();
            player.Stop();
        }
    }
}
