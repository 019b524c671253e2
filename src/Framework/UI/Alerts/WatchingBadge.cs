namespace Shopvane;

/// <summary>Counts what waits for the player. So much can change it that nobody tells of it all, so it looks again and again.</summary>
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
