namespace Shopvane;

/// <summary>One place in a group from which a cue can sound.</summary>
internal sealed class AudioItem(AudioSource source)
{
    public readonly AudioSource audioSource = source;

    /// <summary>Where in the world it sounds; zero for everywhere.</summary>
    public Vector3 position;

    public bool reservedItem;

    /// <summary>A stinger that is about to sound keeps its place whatever else needs one.</summary>
    public bool isHeldForStinger;

    public ProtoSound? soundData;
}
