namespace Shopvane;

/// <summary>A fixed number of audio sources that share mute and volume. There is one group for music and one for effects.</summary>
public sealed class SoundGroup
{
    /// <summary>Stepping through 0 to 1 by the golden ratio never repeats a value, and always lands far from the previous one.</summary>
    private const float GoldenStep = 0.618034f;

    /// <summary>Pause in seconds after which a series of rising notes starts over.</summary>
    private const float TuneSeconds = 1f;

    /// <summary>How many sources are kept for cues that aren't playing yet. Without them, a new level might make no sound during a large harvest.</summary>
    private const int KeptForNewCues = 3;

    /// <summary>A pentatonic scale in semitones, up and down again. If it only rose, reaping sixty fields would hammer away at its top note.</summary>
    private static readonly int[] Scale = [0, 2, 4, 7, 9, 12, 9, 7, 4, 2];

    private readonly AudioItem[] _audioItems;
    private readonly ProtoSoundGroup _protoSoundGroup;

    /// <summary>Where each loop was stopped. It resumes there, or a player who comes and goes would only ever hear its beginning.</summary>
    private readonly Dictionary<ProtoSound, float> leftAt = [];
    private readonly Dictionary<ProtoSound, (double Time, int Note)> notes = [];
    private float spreadAt;

    public SoundGroup(SceneObject go, int count, ProtoSoundGroup group)
    {
        _protoSoundGroup = group;
        _audioItems = new AudioItem[count];
        for (var i = 0; i < count; i++)
            _audioItems[i] = new AudioItem(go.Add<AudioSource>());
        FollowInterface();
    }

    public bool Mute { get; private set; }

    public float Volume { get; private set; } = 1f;

    /// <summary>The volume to return to when a stinger is over.</summary>
    public float PreStingerVolume { get; set; }

    /// <summary>The pitch of the cue that loops; 1 if none does.</summary>
    public float LoopPitch => Array.Find(_audioItems, static item => item.IsLooping)?.audioSource.pitch ?? 1f;

    /// <summary>Reserves a silent source and returns its index, or -1. When none is free, silent sources that were lent out are taken back.</summary>
    public int GetFreeSlot(ProtoSound? record)
    {
        var slot = Reserve(static item => !item.audioSource.IsPlaying);
        if (slot >= 0)
            _audioItems[slot].soundData = record;
        return slot;
    }

    /// <summary>Reserves a source that is playing this cue and returns its index, or -1.</summary>
    public int GetFreeCurrentSlot(ProtoSound record) =>
        Reserve(item => item.audioSource.IsPlaying && item.soundData == record);

    /// <summary>Lends a source to a caller that plays its own clip on it.</summary>
    public AudioSource? GetFreeAudioSource() => GetFreeSlot(null) is >= 0 and var slot ? _audioItems[slot].audioSource : null;

    public void ReturnAudioSource(AudioSource source)
    {
        foreach (var item in _audioItems)
            if (item.audioSource == source)
                item.reservedItem = false;
    }

    public bool PlaySoundFile(ProtoSound record, Vector3? position)
    {
        var slot = GetFreeSlot(record);
        if (slot < 0)
            return false;
        PlaySoundSlot(slot, null, position);
        return true;
    }

    /// <summary>Whether the cue is already playing, and once more would only be noise or take one of the last free sources.</summary>
    public bool IsCrowded(ProtoSound record)
    {
        var isNearlyFull = _audioItems.Count(static item => !item.audioSource.IsPlaying) <= KeptForNewCues;
        return Array.Exists(
            _audioItems, item => item.soundData == record && item.audioSource.IsPlaying && (isNearlyFull || Sound.IsCrowded(item.audioSource.clip)));
    }

    public bool StopSoundFile(ProtoSound record)
    {
        var slot = GetFreeCurrentSlot(record);
        if (slot < 0)
            return false;
        _audioItems[slot].reservedItem = false;
        _audioItems[slot].audioSource.Stop();
        Update3D();
        return true;
    }

    /// <summary>Plays a random file of the cue that a source is reserved for.</summary>
    /// <param name="slot">The index of the source.</param>
    /// <param name="customVolume">The volume; if null, the cue's own times the group's.</param>
    /// <param name="position">Where in the world it sounds. Ignored for cues that aren't 3D.</param>
    public AudioSource? PlaySoundSlot(int slot, float? customVolume, Vector3? position)
    {
        var item = _audioItems[slot];
        item.reservedItem = item.isHeldForStinger = false;
        if (item.soundData is not { soundFiles.Length: > 0 } record)
            return null;
        var source = item.audioSource;
        source.loop = record.loop;
        source.clip = WQAssetManager.Load<SoundClip>("Sounds/" + record.soundFiles[Rng.Range(0, record.soundFiles.Length)]);
        source.volume = customVolume ?? record.volume * Volume;
        spreadAt = (spreadAt + GoldenStep) % 1f;
        source.pitch = (record.rises ? NextNote(record) : 1f) * (1f + record.pitchSpread * (2f * spreadAt - 1f))
            * (record.IsInTune ? WQSoundManager.MusicPitch : 1f);
        source.mute = Mute;
        item.position = record.is3D ? position ?? Vector3.Zero : Vector3.Zero;
        source.Play();
        if (leftAt.Remove(record, out var place))
            source.Time = place;
        Update3D();
        return source;
    }

    public void SetMute(bool mute)
    {
        Mute = mute;
        foreach (var item in _audioItems)
            if (item.audioSource.IsPlaying)
                item.audioSource.mute = mute;
        FollowInterface();
    }

    public void SetVolume(float newVolume, int slotToSkip = -1)
    {
        Volume = newVolume;
        for (var i = 0; i < _audioItems.Length; i++)
            if (i != slotToSkip && _audioItems[i].audioSource.IsPlaying)
                _audioItems[i].audioSource.volume = (_audioItems[i].soundData?.volume ?? 1f) * newVolume;
        FollowInterface();
    }

    /// <summary>The cue that loops on each source, by the source's index; null where none does.</summary>
    public ProtoSound?[] GetLoopingSounds() =>
        Array.ConvertAll(_audioItems, static item => item.IsLooping ? item.soundData : null);

    public void StopSounds(IEnumerable<int> slots) => ForEach(slots, item =>
    {
        if (item is { audioSource.loop: true, soundData: { } record })
            leftAt[record] = item.audioSource.Time;
        item.audioSource.Stop();
    });

    public void SetSlotMute(IEnumerable<int> slots, bool mute) => ForEach(slots, item => item.audioSource.mute = mute);

    public void SetSlotVolume(IEnumerable<int> slots, float volume) => ForEach(slots, item => item.audioSource.volume = volume);

    /// <summary>Reserves a source for a stinger until it plays.</summary>
    internal void Hold(int slot, ProtoSound record)
    {
        _audioItems[slot].isHeldForStinger = true;
        _audioItems[slot].soundData = record;
    }

    /// <summary>Makes 3D cues softer the farther they are from the point that the camera looks at, and the higher the camera stands.</summary>
    internal void Update3D()
    {
        var manager = WQSoundManager.Instance;
        var camera = Camera.Main;
        if (manager == null || camera == null)
            return;
        var eye = camera.Owner.Position;
        var forward = camera.Owner.Forward;
        if (forward.Y * eye.Y >= 0f)
            return;
        var distance = -eye.Y / forward.Y;
        var near = Maths.InverseLerp(manager.maxHeight, manager.minHeight, distance);
        var focus = eye + forward * distance;
        foreach (var item in _audioItems)
            if (item.soundData is { is3D: true } record && item.position != Vector3.Zero && item.audioSource.IsPlaying)
                item.audioSource.volume = record.volume * Volume * near
                    * Maths.InverseLerp(manager.maxDistance, manager.minDistance, Vector3.Distance(focus, item.position));
    }

    private float NextNote(ProtoSound record)
    {
        var (last, note) = notes.GetValueOrDefault(record, (double.NegativeInfinity, 0));
        note = Clock.UnscaledTime - last < TuneSeconds ? (note + 1) % Scale.Length : 0;
        notes[record] = (Clock.UnscaledTime, note);
        return MathF.Pow(2f, Scale[note] / 12f);
    }

    private int Reserve(Predicate<AudioItem> wanted)
    {
        var slot = Array.FindIndex(_audioItems, item => !item.reservedItem && wanted(item));
        if (slot < 0)
        {
            foreach (var item in _audioItems)
                item.reservedItem = item.isHeldForStinger;
            slot = Array.FindIndex(_audioItems, item => !item.isHeldForStinger && wanted(item));
        }
        if (slot >= 0)
            _audioItems[slot].reservedItem = true;
        return slot;
    }

    private void ForEach(IEnumerable<int> slots, Action<AudioItem> change)
    {
        foreach (var slot in slots)
            if (slot >= 0 && slot < _audioItems.Length && _audioItems[slot].audioSource.IsPlaying)
                change(_audioItems[slot]);
    }

    /// <summary>Sounds of the interface are played outside the groups, but follow the mute and volume of the effects.</summary>
    private void FollowInterface()
    {
        if (_protoSoundGroup == ProtoSoundGroup.fx)
            Sound.Volume = Mute ? 0f : Volume;
    }
}
