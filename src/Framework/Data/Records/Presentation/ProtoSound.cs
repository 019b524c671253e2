namespace Shopvane;

/// <summary>A sound cue; each play picks one of its files.</summary>
[ProtoDerivedFromData(105)]
public class ProtoSound : ProtoData
{
    [ProtoMember(2), RequiredData, RefersTo(typeof(SoundClip))] public string[]? soundFiles { get; set; }
    [ProtoMember(3)] public bool loop { get; set; }
    [ProtoMember(4)] public float volume { get; set; }
    [ProtoMember(5)] public ProtoSoundGroup group { get; set; }

    /// <summary>Lowers everything else while it plays.</summary>
    [ProtoMember(6)] public bool forceStinger { get; set; }

    [ProtoMember(7)] public bool is3D { get; set; }

    /// <summary>How much higher or lower a play may be, as a share of the pitch: what is heard often must not tire.</summary>
    [ProtoMember(8)] public float pitchSpread { get; set; }

    /// <summary>Each play soon after the last one is a note higher: many at once become a little tune.</summary>
    [ProtoMember(9)] public bool rises { get; set; }
}
