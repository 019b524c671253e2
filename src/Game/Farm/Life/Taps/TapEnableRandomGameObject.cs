namespace Shopvane;

/// <summary>Shows one of several surprises when tapped, each for its own time.</summary>
public class TapEnableRandomGameObject : TapReactionBehaviour, IUserBlobCallbacks2
{
    private const string StartKey = "startTime";

    /// <summary>Shown while there is no surprise.</summary>
    public SceneObject? IdleGameObject;

    /// <summary>The sound that goes on while there is no surprise.</summary>
    public string IdleSoundId = "";

    public SceneObject[] GameObjects = [];

    /// <summary>For each surprise: its sound, after how many seconds that starts, and how many seconds the surprise stays.</summary>
    public string[] SoundIds = [];

    public float[] SoundDelays = [];
    public int[] CooldownTimes = [];

    /// <summary>When the last surprise began, in Unix seconds.</summary>
    private long startTime = 1L;

    private int cooldown;
    private Routine? reaction;

    public override void Start() => ShowIdle();

    public override bool existsEffect() => GameObjects.Length > 0;

    public override bool PlayEffect()
    {
        var now = WQTime.CurrentUnix();
        if (now < startTime + cooldown || GameObjects.Length == 0)
            return true;
        startTime = now;
        reaction?.Stop();
        reaction = StartRoutine(Surprise(Rng.Range(0, GameObjects.Length)));
        return true;
    }

    public BlobSaveDictionary? GetBlobDataToSave() => WQGameManager.VisitMode ? null : new BlobSaveDictionary { { StartKey, startTime } };

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (!WQGameManager.VisitMode)
            startTime = Math.Min(QXUtil.GetOrDefault(membersAndValues, StartKey, 1L), WQTime.CurrentUnix());
    }

    private IEnumerator Surprise(int index)
    {
        HideAll();
        GameObjects[index].Show(true);
        if (SoundIds.ElementAtOrDefault(index) is { Length: > 0 } sound)
            WQSoundManager.Instance?.QueueSoundEvent(sound, SoundDelays.ElementAtOrDefault(index));
        cooldown = CooldownTimes.ElementAtOrDefault(index);
        yield return Wait.Seconds(cooldown);
        ShowIdle();
    }

    private void ShowIdle()
    {
        HideAll();
        IdleGameObject.Show(true);
        if (IdleSoundId.Length > 0)
            WQEngineNotifications.RaiseSound(IdleSoundId);
    }

    private void HideAll()
    {
        foreach (var surprise in GameObjects)
            surprise.Show(false);
        IdleGameObject.Show(false);
        foreach (var sound in SoundIds.Append(IdleSoundId))
            if (sound.Length > 0)
                WQSoundManager.Instance?.StopLoopingSound(ProtoSoundGroup.fx, sound);
    }
}
