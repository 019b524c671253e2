namespace Shopvane;

/// <summary>One audio source of a sound group, and what it plays.</summary>
internal sealed class AudioItem(AudioSource source)
{
    public readonly AudioSource audioSource = source;

    /// <summary>Where in the world the cue sounds; zero for a cue without a place.</summary>
    public Vector3 position;

    public bool reservedItem;

    /// <summary>Kept for a stinger that is about to play: no other sound may take this source.</summary>
    public bool isHeldForStinger;

    public ProtoSound? soundData;

    public bool IsLooping => audioSource.Alive() is { IsPlaying: true, loop: true };
}
