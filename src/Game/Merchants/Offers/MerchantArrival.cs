namespace Shopvane;

/// <summary>Shows how merchants come and go: with a clip and a sound, or at once if the player finds them so.</summary>
public static class MerchantArrival
{
    /// <param name="way">Plays the clip. Without it nothing moves.</param>
    /// <param name="clip">The clip in which the merchant comes or goes.</param>
    /// <param name="sound">The sound, which is only heard on the farm.</param>
    /// <param name="isAtOnce">Whether to skip to the end of the clip.</param>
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
