namespace Shopvane;

/// <summary>Counts what waits for the player. So much can change the number that there is no event for all of it, so it is counted again and again.</summary>
public abstract class WatchingBadge : Component
{
    private const float Seconds = 0.5f;

    public WQAlertBadge badge;

    protected abstract int Count { get; }

    public override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            badge.UpdateNumAlerts(Count);
            yield return Wait.Seconds(Seconds);
        }
    }
}
