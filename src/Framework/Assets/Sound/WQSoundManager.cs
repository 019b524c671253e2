namespace Shopvane;

/// <summary>Plays the game's cues by name: at once, after a delay, at a place in the world, or as a stinger that silences everything else.</summary>
public partial class WQSoundManager : Component
{
    public const int kNumberOfAudioMusicSources = 2;
    public const int kNumberOfAudioFxSources = 14;
    public const int MaxQueuedSounds = 10;

    private readonly List<QueuedSoundEvent> _soundEventQueue = [];
    private IReadOnlyDictionary<string, ProtoSound>? eventSoundMap;
    private SoundGroup? _fxGroup;
    private SoundGroup? _musicGroup;
    private SceneObject? go;
    private bool _settingsInited;

    /// <summary>The camera's distance from the ground, along its view, at which 3D cues begin to fade, and at which they are silent.</summary>
    public float minHeight = 1000f, maxHeight = 2500f;

    /// <summary>The distance of a cue from the point that the camera looks at, at which it begins to fade, and at which it is silent.</summary>
    public float minDistance = 200f, maxDistance = 500f;

    public string? ambientSoundEventId;
    public string? musicSoundEventId;

    public static WQSoundManager? Instance { get; private set; }

    /// <summary>Set behind the loading screen: only looping cues are played then.</summary>
    public static bool PlaysTunesOnly { private get; set; }

    /// <summary>How much higher than written the music plays. What rings in tune with it has to follow.</summary>
    public static float MusicPitch => Instance?._musicGroup?.LoopPitch ?? 1f;

    public override void Attached()
    {
        if (GetType() == typeof(WQSoundManager))
            Instance = this;
    }

    public override void Start()
    {
        go = new SceneObject("SoundManager");
        _fxGroup = new SoundGroup(go, kNumberOfAudioFxSources, ProtoSoundGroup.fx);
        _musicGroup = new SoundGroup(go, kNumberOfAudioMusicSources, ProtoSoundGroup.music);
        eventSoundMap = WQProtoDatabase.GetDataByType<ProtoSound>(cache: true);
        WQEngineNotifications.Sound += OnSoundEvent;
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
        WQEngineNotifications.StopSoundhander += OnStopSoundEvent;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.Sound -= OnSoundEvent;
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        WQEngineNotifications.StopSoundhander -= OnStopSoundEvent;
    }

    public override void Update()
    {
        if (!_settingsInited)
            return;
        while (_soundEventQueue.Count > 0 && _soundEventQueue[0].startTime <= (float)Clock.Time)
        {
            var due = _soundEventQueue[0];
            _soundEventQueue.RemoveAt(0);
            if (!IsCrowded(due.eventId))
                PlaySoundNow(due.eventId, due.position);
        }
        _fxGroup?.Update3D();
    }

    /// <summary>Plays a cue. Until the game has loaded, the cue is queued instead and loses its position.</summary>
    public bool PlaySoundEvent(string? eventId, Vector3? position = null)
    {
        if (_settingsInited)
            return PlaySoundNow(eventId, position);
        QueueSoundEvent(eventId, 0f);
        return true;
    }

    public bool SopSoundEvent(string? eventId, Vector3? position = null) => !_settingsInited || StopSoundNow(eventId, position);

    /// <summary>Plays a cue after some seconds. When more than ten are waiting, the one that is due last is dropped.</summary>
    public void QueueSoundEvent(string? eventId, float delay, Vector3? position = null)
    {
        if (string.IsNullOrEmpty(eventId))
            return;
        if (delay <= 0f && _settingsInited)
        {
            PlaySoundNow(eventId, position);
            return;
        }
        var queued = new QueuedSoundEvent(eventId, (float)Clock.Time + delay, position);
        var at = _soundEventQueue.FindIndex(e => e.startTime > queued.startTime);
        _soundEventQueue.Insert(at < 0 ? _soundEventQueue.Count : at, queued);
        if (_soundEventQueue.Count > MaxQueuedSounds)
            _soundEventQueue.RemoveAt(MaxQueuedSounds);
    }

    public bool PlaySoundNow(string? eventId, Vector3? position = null)
    {
        if (Find(eventId) is not { } record)
            return false;
        if (record.forceStinger)
        {
            PlayStingerSoundEvent(eventId, [ProtoSoundGroup.fx, ProtoSoundGroup.music], kStingerRampDownTime, kStingerRampUpTime);
            return true;
        }
        return record.soundFiles is { Length: > 0 } && GetSoundGroup(record.group) is { } group && group.PlaySoundFile(record, position);
    }

    public bool StopSoundNow(string? eventId, Vector3? position = null) =>
        Find(eventId) is { soundFiles.Length: > 0 } record && GetSoundGroup(record.group) is { } group && group.StopSoundFile(record);

    /// <summary>Plays a file once, outside the groups, as the interface does.</summary>
    public static void PlaySound(string soundName, string path) => Sound.PlayOnce(WQAssetManager.Load<SoundClip>(path + soundName));

    public SoundGroup? GetSoundGroup(ProtoSoundGroup group) => group switch
    {
        ProtoSoundGroup.fx => _fxGroup,
        ProtoSoundGroup.music => _musicGroup,
        _ => null,
    };

    public bool GetGroupMute(ProtoSoundGroup group) => GetSoundGroup(group)?.Mute ?? false;

    public void SetGroupMute(ProtoSoundGroup group, bool mute) => GetSoundGroup(group)?.SetMute(mute);

    public float GetGroupVolume(ProtoSoundGroup group) => GetSoundGroup(group)?.Volume ?? -1f;

    /// <summary>While a stinger sounds, the new volume waits for its end.</summary>
    public void SetGroupVolume(ProtoSoundGroup group, float volume)
    {
        if (_processingStinger)
            _postProcessStingerActions.Add(() => GetSoundGroup(group)?.SetVolume(volume));
        else
            GetSoundGroup(group)?.SetVolume(volume);
    }

    public ProtoSound?[]? GetLoopingSounds(ProtoSoundGroup group) => GetSoundGroup(group)?.GetLoopingSounds();

    public void StopLoopingSound(ProtoSoundGroup group, string soundId) => GetSoundGroup(group)?.StopSounds(SlotsLooping(group, soundId));

    public void StopSounds(ProtoSoundGroup group, List<int> slots) => GetSoundGroup(group)?.StopSounds(slots);

    public void SetSoundMute(ProtoSoundGroup group, string soundId, bool mute) =>
        GetSoundGroup(group)?.SetSlotMute(SlotsLooping(group, soundId), mute);

    /// <summary>Sets the volume of a looping cue, regardless of the cue's own volume and the group's.</summary>
    public void SetSoundVolume(ProtoSoundGroup group, string soundId, float volume) =>
        GetSoundGroup(group)?.SetSlotVolume(SlotsLooping(group, soundId), volume);

    public AudioSource? GetFreeAudioSource(ProtoSoundGroup group) => GetSoundGroup(group)?.GetFreeAudioSource();

    public void ReturnAudioSourceToGroup(ProtoSoundGroup group, AudioSource source) => GetSoundGroup(group)?.ReturnAudioSource(source);

    private void OnSoundEvent(string soundName)
    {
        // Single sounds from behind the loading screen would mean nothing to the player; music goes on.
        if (PlaysTunesOnly && Find(soundName) is not { loop: true })
            return;
        if (!IsCrowded(soundName))
            PlaySoundEvent(soundName);
    }

    private bool IsCrowded(string soundName) => Find(soundName) is { } record && GetSoundGroup(record.group)?.IsCrowded(record) == true;

    private void OnStopSoundEvent(string soundName) => SopSoundEvent(soundName);

    private void OnGameDidLoad()
    {
        _settingsInited = true;
        if (!string.IsNullOrEmpty(ambientSoundEventId))
            PlaySoundEvent(ambientSoundEventId);
        if (!string.IsNullOrEmpty(musicSoundEventId))
            PlaySoundEvent(musicSoundEventId);
        if (Camera.Main is { } camera && go != null)
        {
            go.SetParent(camera.Owner);
            go.LocalPosition = Vector3.Zero;
        }
    }

    private ProtoSound? Find(string? eventId) =>
        string.IsNullOrEmpty(eventId) || eventSoundMap is null ? null : eventSoundMap.GetValueOrDefault(eventId);

    private List<int> SlotsLooping(ProtoSoundGroup group, string soundId)
    {
        var found = new List<int>();
        var looping = GetLoopingSounds(group) ?? [];
        for (var i = 0; i < looping.Length; i++)
            if (looping[i]?.id == soundId)
                found.Add(i);
        return found;
    }
}
