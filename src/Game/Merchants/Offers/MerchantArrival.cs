namespace Shopvane;

/// <summary>How merchants come and go: on their way and with a sound, or at once where the player finds them so.</summary>
public static class MerchantArrival
{
    /// <param name="way">Has the clip; without it nothing moves.</param>
    /// <param name="clip">Comes or goes.</param>
    /// <param name="sound">Heard by who is there.</param>
    /// <param name="isAtOnce">Without the way.</param>
    public static void Play(Animation? way, string clip, string sound, bool isAtOnce)
    {
        if (way == null || !way.Play(clip))
            return;
        if (isAtOnce)
            way[clip]!.NormalizedTime = 1f;
        else
            GameSounds.PlayOnFarm(sound);
    }
}
