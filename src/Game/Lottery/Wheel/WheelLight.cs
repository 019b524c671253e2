namespace Shopvane;

/// <summary>Shines from afar while a turn of the lucky wheel is free.</summary>
public sealed class WheelLight : Component
{
    private const float Seconds = 1f;

    public SceneObject light;

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            light.Active = SocialDailyBonusManager_New.Instance is { SpinsLeft: > 0 };
            yield return Wait.RealSeconds(Seconds);
        }
    }
}
