namespace Shopvane;

/// <summary>A sound cue; each play picks one of its files.</summary>
[ProtoDerivedFromData(105)]
public class ProtoSound : ProtoData
{
    [ProtoMember(2), RequiredData, RefersTo(typeof(SoundClip))] public string[]? soundFiles { get; set; }
    [ProtoMember(3)] public bool loop { get; set; }
    [ProtoMember(4)] public float volume { get; set; }
    [ProtoMember(5)] public ProtoSoundGroup group { get; set; }

    /// <summary>Whether everything else is turned down while it plays.</summary>
    [ProtoMember(6)] public bool forceStinger { get; set; }

    [ProtoMember(7)] public bool is3D { get; set; }

    /// <summary>
    /// How much higher or lower each play may sound, as a share of the pitch, so that frequent sounds don't get tiring. At least 0.01 for voices, knocks
    /// and noise, and less for all that ring in tune with the music.
    /// </summary>
    [ProtoMember(8)] public float pitchSpread { get; set; }

    /// <summary>Whether a play soon after the last one is a note higher, up to an octave and down again: many in a row become a little tune.</summary>
    [ProtoMember(9)] public bool rises { get; set; }

    public bool IsInTune => !loop && pitchSpread < 0.01f;
}
