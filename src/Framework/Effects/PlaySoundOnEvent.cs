/*
 * Lifecycle hooks and clicks report their moment to PlayAt, which raises the static OnPlaySound
 * event if that moment is the configured one and a sound is named. The sound itself is up to the
 * subscribers of that event.
 */
namespace Shopvane;

/// <summary>Plays a sound when something happens to its object.</summary>
public class PlaySoundOnEvent : Component
{
    public enum EventID
    {
        Create,
        Enable,
        Disable,
        Destroy,
        OnClick,
    }

    public EventID eventID;
    public string soundID = "";

    /// <summary>
    /// Makes enabling and disabling alternate, so a repeated call of either hook plays nothing.
    /// </summary>
    private bool _enabled;

    public static event Action<string>? OnPlaySound;

    public static void RaisePlaySound(string soundId) => OnPlaySound?.Invoke(soundId);

    /// <summary>
    /// Passing eventID itself always matches in PlayAt, so only an empty soundID keeps this silent.
    /// </summary>
    public void PlaySound() => PlayAt(eventID);

    public override void Awake() => PlayAt(EventID.Create);

    public override void OnEnable()
    {
        if (_enabled)
            return;
        _enabled = true;
        PlayAt(EventID.Enable);
    }

    public override void OnDisable()
    {
        if (!_enabled)
            return;
        _enabled = false;
        PlayAt(EventID.Disable);
    }

    public override void OnDestroy() => PlayAt(EventID.Destroy);

    [Callable]
    public void OnClick() => PlayAt(EventID.OnClick);

    private void PlayAt(EventID moment)
    {
        if (eventID == moment && soundID.Length > 0)
            RaisePlaySound(soundID);
    }
}
