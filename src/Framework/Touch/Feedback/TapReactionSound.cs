namespace Shopvane;

/// <summary>The sounds of a tapped object, played in turn or at random.</summary>
public class TapReactionSound : Component
{
    public string[] soundIDs = [];
    public bool playSequential = true;

    private int soundIndex;

    public static event Action<string>? OnPlaySound;

    public static void RaisePlaySound(string soundId) => OnPlaySound?.Invoke(soundId);

    public bool PlaySound()
    {
        if (soundIDs.Length == 0)
            return true;
        if (!playSequential)
            soundIndex = Rng.Range(0, soundIDs.Length);
        RaisePlaySound(soundIDs[soundIndex]);
        soundIndex = (soundIndex + 1) % soundIDs.Length;
        return true;
    }
}
