namespace Shopvane;

/// <summary>The story that a newcomer sees before all else: pictures that come out of the dark one after the other, with music.</summary>
public sealed class FirstTimeIntroSequence : Component, IBootstrapPhaseFinished
{
    /// <summary>How much darker or lighter it gets in a sixtieth of a second.</summary>
    private const float FadeStep = 0.035f;

    private const float Pause = 0.5f;

    private static readonly PerRun<int> viewed = new(static () => -1);

    public SceneObject[] IntroObjects = [];

    /// <summary>How many seconds each picture is shown. One without an entry is left out.</summary>
    public float[] IntroDurations = [];

    public WQButtonCallDelegate[] SkipButtons = [];
    public SoundClip? introAudio;

    /// <summary>The darkness over the pictures.</summary>
    public Panel fg;

    private AudioSource music = null!;
    private float _timeSpendBeforeIntro;

    /// <summary>Whether the player has clicked for the next picture.</summary>
    private bool isTurned;

    /// <summary>How far the story is: -1 before it begins, 0 from then on, 1 once it was seen to its end.</summary>
    public static int introViewed => viewed.Value;

    /// <summary>How long the player watched, in seconds.</summary>
    public static float introDuration { get; private set; }

    public Action? Finished { get; set; }

    public override void Awake()
    {
        VLocManager.Install(VLocManager.DefaultLocale);
        foreach (var slide in IntroObjects)
        {
            slide.Active = false;
            foreach (var sound in slide.GetAllInChildren<AudioSource>(includeInactive: true))
                sound.volume *= GameSounds.ChosenVolume(ProtoSoundGroup.fx);
        }
        music = Owner.Add<AudioSource>();
        foreach (var button in SkipButtons)
            button.OnActivateMethod = OnSkipButtonPressed;
    }

    public override void Start() => StartRoutine(Show());

    /// <summary>A click beside the buttons turns to the next picture. The back key skips the story, too.</summary>
    public override void Update()
    {
        isTurned |= Pointer.WentDown && Pointer.Touched == null;
        if (Keys.WentUp(Key.Escape))
            End();
    }

    public override void OnDestroy() => introDuration = (float)Clock.Time - _timeSpendBeforeIntro;

    public void OnSkipButtonPressed(WQButtonCallDelegate dispatchingComponent) => End();

    private IEnumerator Show()
    {
        _timeSpendBeforeIntro = (float)Clock.Time;
        music.clip = introAudio;
        music.loop = true;
        music.volume = GameSounds.ChosenVolume(ProtoSoundGroup.music);
        music.Play();
        viewed.Value = 0;
        fg.alpha = 1f;
        var slides = Math.Min(IntroObjects.Length, IntroDurations.Length);
        for (var i = 0; i < slides; i++)
        {
            IntroObjects[i].Active = true;
            // The second half of a double click must not turn this picture as well.
            isTurned = false;
            yield return Fade(0f);
            var end = Clock.Time + IntroDurations[i] - Pause;
            yield return Wait.Until(() => isTurned || Clock.Time >= end);
            yield return Fade(1f);
            if (i == slides - 1)
                yield return Hush();
            else if (!isTurned)
                yield return Wait.Seconds(Pause);
            IntroObjects[i].Active = false;
        }
        yield return Wait.Seconds(Pause);
        viewed.Value = 1;
        End();
    }

    private IEnumerator Fade(float darkness)
    {
        while (fg.alpha != darkness)
        {
            fg.alpha = Maths.MoveTowards(fg.alpha, darkness, FadeStep * Clock.Sixtieths);
            yield return Wait.EndOfFrame;
        }
    }

    private IEnumerator Hush()
    {
        var loudest = music.volume;
        for (var time = 0f; time < Pause; time += Clock.Delta)
        {
            music.volume = loudest * (1f - time / Pause);
            yield return null;
        }
        music.Stop();
    }

    private void End()
    {
        (var next, Finished) = (Finished, null);
        next?.Invoke();
        Destroy(Owner);
    }
}
